namespace Vantrel.Game.Control;

/// <summary>Keeps an object across scenes. When its scene is loaded again, the new copy is destroyed.</summary>
public sealed class Zerv_KeepOnSceneLoad : Component
{
    public SceneObject? Zerv_MainInstance;

    protected override void OnCreate()
    {
        if (Zerv_MainInstance == null)
            return;
        if (World.Get<KeptObjects>().Names.Add(Zerv_MainInstance.Name))
            World.KeepAcrossScenes(Zerv_MainInstance);
        else
            World.Destroy(Zerv_MainInstance);
    }

    private sealed class KeptObjects
    {
        public HashSet<string> Names { get; } = [];
    }
}
