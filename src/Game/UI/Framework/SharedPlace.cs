namespace Vantrel.Game.UI;

/// <summary>Of the panels that share a place on the screen only the last one opened stays.</summary>
public sealed class SharedPlace : Component
{
    public string place = "";

    protected override void OnActivated()
    {
        var shown = World.Get<Places>().Shown;
        var before = shown.GetValueOrDefault(place);
        shown[place] = this;
        if (before.IsAlive() && before != this && before.SceneObject.ActiveInHierarchy)
            before.SceneObject.GetAll<UIBase>().ForEach(static panel => panel.Hide());
    }

    private sealed class Places
    {
        public Dictionary<string, SharedPlace> Shown { get; } = [];
    }
}
