namespace Vantrel.Game.UI;

/// <summary>All that is on the screen while one plays.</summary>
public abstract class BaseUISceneGameplay : Component // not built yet
{
    public static BaseUISceneGameplay? Singleton => World.Current.Singleton<BaseUISceneGameplay>();

    /// <summary>A number to rise from what was hit or healed.</summary>
    public void PrepareCombatText(DamageableEntity damageableEntity, CombatAmountType combatAmountType, int amount) { } // not built yet
}
