namespace Vantrel.Game.UI;

/// <summary>The target plate of a harvestable, which also lists the tools that work on it.</summary>
public class UIHarvestableEntity : UIDamageableEntity
{
    /// <summary>{0}: the tools, the best first.</summary>
    public UILocaleKeySetting formatKeyTools = UIFormatKeys.UI_FORMAT_SIMPLE;

    /// <summary>Used while the player holds none of the tools.</summary>
    public UILocaleKeySetting formatKeyToolsMissing = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTools;

    private ShownValue<(DamageableEntity?, bool)> shown;

    protected override void UpdateTexts()
    {
        base.UpdateTexts();
        if (!uiTextTools.IsAlive() || Data is not HarvestableEntity harvestable || OwningCharacter is not { } player)
            return;
        bool hasTool =
            HasTool(harvestable, player.EquipWeapons.rightHand) || HasTool(harvestable, player.EquipWeapons.leftHand);
        if (shown.Change((Data, hasTool)))
        {
            uiTextTools.text = (hasTool ? formatKeyTools : formatKeyToolsMissing)
                .Format(string.Join(", ", harvestable.Tools.Select(static tool => tool.Title)));
        }
    }

    private static bool HasTool(HarvestableEntity harvestable, CharacterItem held) =>
        held.GetWeaponItem() is { } weapon && harvestable.YieldsTo(weapon.WeaponType);
}
