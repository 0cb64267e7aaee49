namespace Vantrel.Game.Control;

/// <summary>Icons over the player for blows that were blocked or missed, and on the screen too.</summary>
public sealed class Zerv_Player_DamageFeedback : Component
{
    public SceneObject? icon_BlockDamage;
    public SceneObject? icon_MissDamage;

    /// <summary>Every player entity has this component, but the HUD shows feedback for the local player only.</summary>
    private Zerv_HUD_Warning? OwnHud =>
        SceneObject.GetInParents<BaseGameEntity>() is { IsOwnerClient: false } ? null : Zerv_HUD_Warning.instance;

    public void BlockDamage()
    {
        Log.Detail(this, "BLOCK!");
        Zerv_HUD_Warning.PopUp(this, icon_BlockDamage);
        OwnHud?.BlockDamage_HUD();
    }

    public void MissDamage()
    {
        Log.Detail(this, "MISS!");
        Zerv_HUD_Warning.PopUp(this, icon_MissDamage);
        OwnHud?.MissDamage_HUD();
    }
}
