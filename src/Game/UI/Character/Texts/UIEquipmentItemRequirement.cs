namespace Vantrel.Game.UI;

/// <summary>The level, class and attribute requirements of a piece of equipment.</summary>
public class UIEquipmentItemRequirement : UISelectionEntry<IEquipmentItem?>
{
    /// <summary>{0}: the level; in the second format, the class.</summary>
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

    /// <summary>Points may be spent beside it.</summary>
    protected override void UpdateUI() => uiRequireAttributeAmounts?.Data = Data?.RequireAttributeAmounts;
}
