namespace Vantrel.Game.UI;

/// <summary>The plate of a damageable entity, with its HP gauge.</summary>
public abstract class UIDamageableEntity<T> : UIBaseGameEntity<T> where T : DamageableEntity
{
    public UIGageValue? uiGageHp;
    public bool hideWhileDead;

    protected override bool ValidateToUpdateUI() =>
        base.ValidateToUpdateUI() && !(hideWhileDead && Data!.IsDead()) && Data!.IsClient;

    protected override void UpdateTexts()
    {
        base.UpdateTexts();
        uiGageHp?.Update(Data?.CurrentHp ?? 0, Data?.MaxHp ?? 0);
    }
}

/// <summary>The target plate of buildings and harvestables.</summary>
public class UIDamageableEntity : UIDamageableEntity<DamageableEntity>;
