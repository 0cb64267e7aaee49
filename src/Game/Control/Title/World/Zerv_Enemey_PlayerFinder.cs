namespace Vantrel.Game.Control;

/// <summary>A monster's activity that only finds the first player when the monster is created.</summary>
public sealed class Zerv_Enemey_PlayerFinder : BaseMonsterActivityComponent
{
    public SceneObject? player;
    public SceneObject? player2;

    protected override void OnCreate()
    {
        base.OnCreate();
        player = World.FindByTag(GameInstance.Singleton.playerTag);
        Log.Detail(this, $"FOUND: {SceneObject.Name}");
    }
}
