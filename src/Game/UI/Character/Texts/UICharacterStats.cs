namespace Vantrel.Game.UI;

/// <summary>
/// Shows stats: one combined text with a line for each non-zero stat, and an optional separate text for each stat. Set
/// the display options before the data.
/// </summary>
public class UICharacterStats : StatTextEntry<CharacterStats>
{
    /// <summary>All lines; hidden while there are none.</summary>
    public TextWrapper? uiTextStats;
    public TextWrapper? uiTextHp;
    public TextWrapper? uiTextMp;
    public TextWrapper? uiTextAccuracy;
    public TextWrapper? uiTextEvasion;
    public TextWrapper? uiTextCriRate;
    public TextWrapper? uiTextCriDmgRate;
    public TextWrapper? uiTextBlockRate;
    public TextWrapper? uiTextBlockDmgRate;
    public TextWrapper? uiTextMoveSpeed;
    public TextWrapper? uiTextAtkSpeed;
    public TextWrapper? uiTextWeightLimit;
    public TextWrapper? uiTextSlotLimit;
    public TextWrapper? uiTextStamina;
    public TextWrapper? uiTextFood;
    public TextWrapper? uiTextWater;
    public DisplayType displayType;

    /// <summary>Numbers get a sign.</summary>
    public bool isBonus;

    public enum DisplayType
    {
        Simple = 0,
        Rate = 1,
    }

    /// <summary>To be called before the stats are set.</summary>
    public UICharacterStats As(DisplayType displayType, bool isBonus = false)
    {
        (this.displayType, this.isBonus) = (displayType, isBonus);
        return this;
    }

    protected override void UpdateData()
    {
        bool isRate = displayType == DisplayType.Rate;
        string text = Data.GetText(isRate, isBonus, GetKeys(isRate), GetTexts());
        uiTextStats?.SetSceneObjectActive(text.Length > 0);
        uiTextStats?.text = text;
    }

    /// <summary>In the order of <see cref="ShownStat.All"/>.</summary>
    private TextWrapper?[] GetTexts() =>
    [
        uiTextHp, uiTextMp, uiTextAccuracy, uiTextEvasion, uiTextCriRate, uiTextCriDmgRate, uiTextBlockRate,
        uiTextBlockDmgRate, uiTextWeightLimit, uiTextSlotLimit, uiTextMoveSpeed, uiTextAtkSpeed, uiTextStamina,
        uiTextFood, uiTextWater,
    ];
}
