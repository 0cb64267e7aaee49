namespace Vantrel.Game.UI;

/// <summary>One offer of the cash shop.</summary>
public class UICashShopItem : GameDataEntry<CashShopItem?>
{
    // The link is untrusted: these limits keep a download from filling the memory.
    private const int MAX_ICON_BYTES = 1 << 20;
    private const int MAX_ICON_SIDE = 1024;

    public UILocaleKeySetting formatKeySellPrice = UIFormatKeys.UI_FORMAT_SELL_PRICE;
    public TextWrapper? uiTextSellPrice;

    /// <summary>Shows the image at the offer's URL; empty until it is downloaded.</summary>
    public RawImage? rawImageExternalIcon;

    /// <summary>The shop sets it for its list entries.</summary>
    public UICashShop? uiCashShop;

    public override object? Subject => Data;

    public void OnClickBuy()
    {
        if (Data != null)
            uiCashShop?.Buy(Data.DataId);
    }

    /// <summary>A dead link, or a picture that is too large or unreadable, leaves the image empty.</summary>
    public async Task LoadExternalIcon()
    {
        if (Data?.externalIconUrl is not { Length: > 0 } link)
            return;
        var downloads = World.Get<Downloads>().ByLink;
        if (!downloads.TryGetValue(link, out var download) || download is { IsCompletedSuccessfully: true, Result: null })
            downloads[link] = download = Download(link);
        var texture = await download;
        if (rawImageExternalIcon.IsAlive() && Data?.externalIconUrl == link)
            rawImageExternalIcon.texture = texture;
    }

    protected override void UpdateData()
    {
        base.UpdateData();
        uiTextSellPrice?.text = formatKeySellPrice.Format((Data?.sellPrice ?? 0).ToText());
        if (rawImageExternalIcon == null)
            return;
        rawImageExternalIcon.texture = null;
        rawImageExternalIcon.SceneObject.SetActive(Data?.externalIconUrl.Length > 0);
        _ = LoadExternalIcon();
    }

    private static async Task<Texture?> Download(string link) =>
        await Desktop.Download(link, MAX_ICON_BYTES) is { } file
        && Texture.Read(file) is { Width: <= MAX_ICON_SIDE, Height: <= MAX_ICON_SIDE } texture
            ? texture
            : null;

    /// <summary>Rows and details share one download for each link; a failed one is tried again.</summary>
    private sealed class Downloads
    {
        public Dictionary<string, Task<Texture?>> ByLink { get; } = [];
    }
}

public sealed class CashShopItemEvent : ContentEvent<CashShopItem?>;

public sealed class UICashShopItemEvent : ContentEvent<UICashShopItem>;

public sealed class UICashShopSelectionManager
    : UISelectionManager<CashShopItem?, UICashShopItem, CashShopItemEvent, UICashShopItemEvent>;
