namespace Vantrel.Game.Control;

/// <summary>Lets an object outlive its scene. When the scene comes again, the copy in it goes.</summary>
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
