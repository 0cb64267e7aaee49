namespace Vantrel.Game.UI;

/// <summary>Asks what a party shares.</summary>
public abstract class PartySharingDialog : UIBase
{
    public Toggle? toggleShareExp;
    public Toggle? toggleShareItem;

    protected bool ShareExp => toggleShareExp?.isOn == true;

    protected bool ShareItem => toggleShareItem?.isOn == true;

    public void Show(bool shareExp, bool shareItem)
    {
        Show();
        toggleShareExp?.isOn = shareExp;
        toggleShareItem?.isOn = shareItem;
    }
}
