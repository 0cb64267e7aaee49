namespace Vantrel.Game.UI;

/// <summary>Shows the cost and chance of an item's next refine step, and asks for it.</summary>
public class UIRefineItem : ItemServiceDialog
{
    public UILocaleKeySetting formatKeyRequireGold = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD;
    public UILocaleKeySetting formatKeyRequireGoldNotEnough = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD_NOT_ENOUGH;

    /// <summary>{0}: percent.</summary>
    public UILocaleKeySetting formatKeySuccessRate = UIFormatKeys.UI_FORMAT_REFINE_SUCCESS_RATE;
    public UILocaleKeySetting formatKeyRefiningLevel = UIFormatKeys.UI_FORMAT_REFINING_LEVEL;

    /// <summary>An alternative name in layouts for the base class's item view.</summary>
    public UICharacterItem? uiRefiningItem;
    public UIItemAmounts? uiRequireItemAmounts;
    public TextWrapper? uiTextRequireGold;
    public TextWrapper? uiTextSuccessRate;
    public TextWrapper? uiTextRefiningLevel;

    /// <summary>What a failure costs besides the price; hidden for a step that can't fail.</summary>
    public TextWrapper? uiTextFailure;

    /// <summary>Disabled while <see cref="CanRefine"/> is false.</summary>
    public Button? buttonRefine;

    public bool CanRefine { get; private set; }

    public bool ReachedMaxLevel { get; private set; }

    /// <summary>The next step has other odds.</summary>
    public override object? Subject => (base.Subject, Level);

    public void OnClickRefine() => Ask(player => player.CallServerRefineItem(InventoryType, (short)IndexOfData));

    protected override void OnCreate()
    {
        uiCharacterItem ??= uiRefiningItem;
        base.OnCreate();
    }

    protected override void ShowService(CharacterItem? item)
    {
        var message = GameMessage.Type.None;
        CanRefine = item?.GetEquipmentItem() != null && OwningCharacter is { } player
            && item.GetItem()!.CanRefine(player, Level, out message);
        ReachedMaxLevel = message == GameMessage.Type.RefineItemReachedMaxLevel;
        buttonRefine?.interactable = CanRefine;

        // The next step is also shown while gold or items are lacking.
        bool isPossible = CanRefine || message is GameMessage.Type.NotEnoughGold or GameMessage.Type.NotEnoughItems;
        var step = isPossible ? item!.GetItem()!.ItemRefine!.levels[Level - 1] : null;
        uiRequireItemAmounts?.showAsRequirement = true;
        uiRequireItemAmounts?.ShowIf(step?.CacheRequireItems.Count > 0, step?.CacheRequireItems);
        uiTextRequireGold.ShowPrice(
            step == null ? 0 : OwningCharacter!.Gold, step?.requireGold ?? 0,
            formatKeyRequireGold, formatKeyRequireGoldNotEnough);
        uiTextSuccessRate?.text = formatKeySuccessRate.Format(((step?.successRate ?? 0) * 100).ToText("N2"));
        uiTextRefiningLevel?.text = formatKeyRefiningLevel.Format((step == null ? Level - 1 : Level).ToText());
        uiTextFailure?.ShowIf(step?.successRate < 1, DescribeFailure(step));
    }

    private static string DescribeFailure(ItemRefineLevel? step) => step switch
    {
        { refineFailDestroyItem: true } => LanguageManager.GetText("RefineFailDestroys"),
        { refineFailDecreaseLevels: > 0 and var levels } =>
            string.Format(LanguageManager.GetText("RefineFailLowers"), levels.ToText()),
        _ => LanguageManager.GetText("RefineFailKeeps"),
    };
}
