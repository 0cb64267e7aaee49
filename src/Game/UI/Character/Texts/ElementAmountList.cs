namespace Vantrel.Game.UI;

/// <summary>Amounts by damage element. A row without an element stands for the default element.</summary>
public abstract class ElementAmountList<TAmount> : AmountList<DamageElement, TAmount, UIDamageElementTextPair>
    where TAmount : struct
{
    protected override DamageElement? DefaultKey => GameInstance.Singleton.DefaultDamageElement;
}

public sealed class UIDamageElementTextPair : AmountRow<DamageElement>
{
    public DamageElement? damageElement;

    internal override DamageElement? Key => damageElement;
}
