namespace Vantrel.Game.UI;

/// <summary>Shows a placeholder text while a list has no rows.</summary>
public sealed class EmptyListWords : Component
{
    public Transform? container;

    /// <summary>Must not be this component's own object, which couldn't reactivate itself.</summary>
    public SceneObject? words;

    protected override void OnAfterFrame()
    {
        if (!container.IsAlive() || !words.IsAlive())
            return;
        var rows = container.SceneObject.Children;
        int at = 0;
        while (at < rows.Count && !rows[at].IsActive)
            at++;
        words.SetActive(at == rows.Count);
    }
}
