namespace Vantrel.Game.UI;

/// <summary>Items that something gives or costs. Equipped and stored items don't count as owned.</summary>
public class UIItemAmounts : AmountList<BaseItem, short, UIItemTextPair>
{
    /// <summary>
    /// {0}: the title, {1}: the player's amount, {2}: the required one. In the last format, {1}: the amount.
    /// </summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_CURRENT_ITEM;
    public UILocaleKeySetting formatKeyAmountNotEnough = UIFormatKeys.UI_FORMAT_CURRENT_ITEM_NOT_ENOUGH;
    public UILocaleKeySetting formatKeySimpleAmount = UIFormatKeys.UI_FORMAT_ITEM_AMOUNT;
    public TextWrapper? uiTextAllAmounts;
    public List<UIItemTextPair> textAmounts = [];
    public bool showAsRequirement;
    public bool inactiveIfAmountZero;

    protected override TextWrapper? AllText => uiTextAllAmounts;

    protected override List<UIItemTextPair> Rows => textAmounts;

    protected override bool? HidesEmptyRows => inactiveIfAmountZero;

    protected override string GetLine(BaseItem key, short amount, BasePlayerCharacterEntity? player) =>
        showAsRequirement
            ? GetRequirement(key, player.CountNonEquipItems(key.DataId), amount, formatKeyAmount, formatKeyAmountNotEnough)
            : formatKeySimpleAmount.Format(key.Title, amount.ToText());

    /// <summary>Written as a requirement in any case.</summary>
    protected override string GetZeroLine(BaseItem key) =>
        GetRequirement(key, 0, 0, formatKeyAmount, formatKeyAmountNotEnough);
}

public sealed class UIItemTextPair : AmountRow<BaseItem>
{
    public BaseItem? item;

    internal override BaseItem? Key => item;
}
