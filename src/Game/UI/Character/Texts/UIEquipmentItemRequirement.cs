namespace Vantrel.Game.UI;

/// <summary>What a weapon or a piece of armour asks of its wearer.</summary>
public class UIEquipmentItemRequirement : UISelectionEntry<IEquipmentItem?>
{
    /// <summary>{0}: the level; in the other, the class.</summary>
    public UILocaleKeySetting formatKeyRequireLevel = UIFormatKeys.UI_FORMAT_REQUIRE_LEVEL;
    public UILocaleKeySetting formatKeyRequireClass = UIFormatKeys.UI_FORMAT_REQUIRE_CLASS;
    public TextWrapper? uiTextRequireLevel;
    public TextWrapper? uiTextRequireClass;
    public UIAttributeAmounts? uiRequireAttributeAmounts;

    protected override void UpdateData()
    {
        var requirement = Data?.Requirement;
        uiTextRequireLevel?.SetSceneObjectActive(requirement?.level > 0);
        uiTextRequireLevel?.text = formatKeyRequireLevel.Format(requirement?.level.ToText());
        uiTextRequireClass?.SetSceneObjectActive(requirement?.character != null);
        uiTextRequireClass?.text = formatKeyRequireClass.Format(requirement?.character?.Title);
        uiRequireAttributeAmounts?.As(UIAttributeAmounts.DisplayType.Requirement)
            .ShowIf(Data != null, Data?.RequireAttributeAmounts);
    }
}
