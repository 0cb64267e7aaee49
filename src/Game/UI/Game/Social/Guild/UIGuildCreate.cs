namespace Vantrel.Game.UI;

/// <summary>Asks for a new guild's name and shows what founding it costs. The server checks both.</summary>
public class UIGuildCreate : UIBase
{
    // {0}: the player's gold, {1}: the price.
    public UILocaleKeySetting formatKeyRequireGold = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD;
    public UILocaleKeySetting formatKeyRequireGoldNotEnough = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD_NOT_ENOUGH;

    public InputFieldWrapper? inputFieldGuildName;
    public TextWrapper? textRequireGold;
    public UIItemAmounts? uiRequireItems;

    public void OnClickCreate()
    {
        BasePlayerCharacterController.OwningCharacter?.CallServerCreateGuild(inputFieldGuildName?.text ?? "");
        Hide();
    }

    protected override void OnActivated()
    {
        var setting = GameInstance.Singleton.SocialSystemSetting;
        inputFieldGuildName?.characterLimit = setting.maxGuildNameLength;
        textRequireGold.ShowPrice(
            BasePlayerCharacterController.OwningCharacter?.Gold ?? 0, setting.createGuildRequiredGold,
            formatKeyRequireGold, formatKeyRequireGoldNotEnough);
        uiRequireItems?.showAsRequirement = true;
        uiRequireItems?.Data = setting.CacheCreateGuildRequireItems;
    }
}
