namespace Vantrel.Game.Control;

/// <summary>Icons over the player for blows that were blocked or missed, and on the screen too.</summary>
public sealed class Zerv_Player_DamageFeedback : Component
{
    public SceneObject? icon_BlockDamage;
    public SceneObject? icon_MissDamage;

    public void BlockDamage()
    {
        Log.Info(this, "BLOCK!");
        Zerv_HUD_Warning.PopUp(this, icon_BlockDamage);
        Zerv_HUD_Warning.instance?.BlockDamage_HUD();
    }

    public void MissDamage()
    {
        Log.Info(this, "MISS!");
        Zerv_HUD_Warning.PopUp(this, icon_MissDamage);
        Zerv_HUD_Warning.instance?.MissDamage_HUD();
    }
}
