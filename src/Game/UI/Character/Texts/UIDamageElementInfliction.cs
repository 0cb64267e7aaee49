namespace Vantrel.Game.UI;

/// <summary>The share of the weapon's damage that one element takes.</summary>
public class UIDamageElementInfliction : UISelectionEntry<UIDamageElementInflictionData>
{
    /// <summary>{0}: the element, {1}: percent. The second format is for non-default elements.</summary>
    public UILocaleKeySetting formatKeyInfliction = UIFormatKeys.UI_FORMAT_DAMAGE_INFLICTION;
    public UILocaleKeySetting formatKeyInflictionAsElemental = UIFormatKeys.UI_FORMAT_DAMAGE_INFLICTION_AS_ELEMENTAL;
    public TextWrapper? uiTextInfliction;

    internal static string GetLine(
        UILocaleKeySetting plain, UILocaleKeySetting asElemental, DamageElement element, float infliction) =>
        (element == GameInstance.Singleton.DefaultDamageElement ? plain : asElemental)
            .Format(element.Title, (infliction * 100).ToText());

    protected override void UpdateData() => uiTextInfliction?.text =
        GetLine(formatKeyInfliction, formatKeyInflictionAsElemental, Data.damageElement, Data.infliction);
}

public readonly record struct UIDamageElementInflictionData(DamageElement damageElement, float infliction);
