namespace Vantrel.Game.UI;

/// <summary>Says why there is nothing to see while a list has no rows.</summary>
public sealed class EmptyListWords : Component
{
    public Transform? container;

    /// <summary>Not the component's own object, or it would never come back.</summary>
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
