namespace Vantrel.Game.UI;

/// <summary>The sign of what can be hit: it shows how much more that takes.</summary>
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

/// <summary>Of buildings and of what can be harvested, on the screen.</summary>
public class UIDamageableEntity : UIDamageableEntity<DamageableEntity>;
