namespace Vantrel.Game.UI;

/// <summary>A character class with its starting values. The data may be null.</summary>
public class UICharacterClass : GameDataEntry<BaseCharacter?>
{
    public UICharacterStats? uiStats;
    public UIAttributeAmounts? uiAttributes;
    public UIResistanceAmounts? uiResistances;
    public UISkillLevels? uiSkills;

    protected override void UpdateData()
    {
        base.UpdateData();
        uiStats?.As(UICharacterStats.DisplayType.Simple).Data = GetStartStats();
        uiAttributes?.As(UIAttributeAmounts.DisplayType.Simple).Data = Data?.GetCharacterAttributes(1);
        uiResistances?.isBonus = false;
        uiResistances?.Data = Data?.GetCharacterResistances(1);
        uiSkills?.As(UISkillLevels.DisplayType.Simple).Data = Data?.CacheSkillLevels;
    }

    /// <summary>What a new character really has: attributes and start equipment add to the class's own stats.</summary>
    private CharacterStats GetStartStats() => Data is PlayerCharacter
        ? new PlayerCharacterData().SetNewPlayerCharacterData("", Data.DataId, entityId: 0).GetCaches().Stats
        : Data?.GetCharacterStats(1) ?? default;
}

public sealed class CharacterClassEvent : ContentEvent<BaseCharacter?>;

public sealed class UICharacterClassEvent : ContentEvent<UICharacterClass>;

public sealed class UICharacterClassSelectionManager
    : UISelectionManager<BaseCharacter?, UICharacterClass, CharacterClassEvent, UICharacterClassEvent>;
