using System.Text;

namespace Vantrel.Game.UI;

/// <summary>An equipment set's effects, and which of them are active.</summary>
public class UIEquipmentSet : UIBaseEquipmentBonus<UIEquipmentSetData>
{
    /// <summary>{0}: the set's title, {1}: its effects.</summary>
    public UILocaleKeySetting formatKeySet = UIFormatKeys.UI_FORMAT_EQUIPMENT_SET;

    /// <summary>{0}: the effect's number, {1}: what it gives.</summary>
    public UILocaleKeySetting formatKeyAppliedEffect = UIFormatKeys.UI_FORMAT_EQUIPMENT_SET_APPLIED_EFFECT;
    public UILocaleKeySetting formatKeyUnappliedEffect = UIFormatKeys.UI_FORMAT_EQUIPMENT_SET_UNAPPLIED_EFFECT;

    protected override void UpdateData()
    {
        if (Data.equipmentSet is not { } equipmentSet)
            return;
        var lines = new StringBuilder();
        for (int i = 0; i < equipmentSet.effects.Count; i++)
        {
            string bonus = GetEquipmentBonusText(equipmentSet.effects[i]);
            var format = i < Data.equippedCount ? formatKeyAppliedEffect : formatKeyUnappliedEffect;
            if (bonus.Length > 0)
                AddLine(lines, format.Format((i + 1).ToText(), bonus));
        }
        uiTextAllBonus?.SetSceneObjectActive(lines.Length > 0);
        uiTextAllBonus?.text = formatKeySet.Format(equipmentSet.Title, lines);
    }
}

/// <param name="equippedCount">How many of the effects apply: one less than the pieces that are worn.</param>
public readonly record struct UIEquipmentSetData(EquipmentSet? equipmentSet, int equippedCount);
