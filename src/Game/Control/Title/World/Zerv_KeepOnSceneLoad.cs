namespace Vantrel.Game.Control;

/// <summary>Keeps an object across scenes. When its scene is loaded again, the new copy is destroyed.</summary>
public sealed class Zerv_KeepOnSceneLoad : Component
{
    public SceneObject? Zerv_MainInstance;

    protected override void OnCreate()
    {
        if (Zerv_MainInstance == null)
            return;
        var kept = World.Get<KeptObjects>().ByName;
        if (kept.GetValueOrDefault(Zerv_MainInstance.Name).IsAlive())
        {
            World.Destroy(Zerv_MainInstance);
            return;
        }
        kept[Zerv_MainInstance.Name] = Zerv_MainInstance;
        World.KeepAcrossScenes(Zerv_MainInstance);
    }

    private sealed class KeptObjects
    {
        public Dictionary<string, SceneObject> ByName { get; } = [];
    }
}
