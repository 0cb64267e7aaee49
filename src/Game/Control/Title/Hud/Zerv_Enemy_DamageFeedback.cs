namespace Vantrel.Game.Control;

/// <summary>Icons over an enemy for blows that were blocked or missed.</summary>
public sealed class Zerv_Enemy_DamageFeedback : Component
{
    public SceneObject? icon_BlockDamage;
    public SceneObject? icon_MissDamage;

    public void BlockDamage() => Zerv_HUD_Warning.PopUp(this, icon_BlockDamage);

    public void MissDamage() => Zerv_HUD_Warning.PopUp(this, icon_MissDamage);
}
