namespace Vantrel.Game.Core;

// From the first scene to the home screen.
public sealed partial class GameInstance
{
    /// <summary>When all data is registered, and before the home scene is loaded.</summary>
    public event Action? onGameDataLoaded;

    /// <summary>For server programs, which go to a map at once.</summary>
    public bool DoNotLoadHomeScene { get; set; }

    /// <summary>For the database, when it has registered its roots.</summary>
    public void LoadedGameData() { } // not built yet

    public void LoadHomeScene() { } // not built yet

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnCreate");
    }
}
