namespace Vantrel.Game.UI;

/// <summary>The mailbox. It asks the server for its rows when it opens, and then every few seconds.</summary>
public class UIMailList : UIBase
{
    public UIMail? uiDialog;
    public UIMailListEntry? uiTemplate;
    public Transform? uiContainer;

    /// <summary>Enabled once the server has answered that it keeps mail, or a letter would be written in vain.</summary>
    public Button? buttonWrite;
    public bool onlyNewMails;

    /// <summary>In seconds; 0 asks only when it opens.</summary>
    public float autoRefreshDuration = 5;

    private float refreshCountDown;

    public UIMailListSelectionManager CacheSelectionManager =>
        UISelectionManager.Of<UIMailListSelectionManager>(this, UISelectionMode.SelectSingle);

    private DetailList<UIMailListEntry> List => field ??=
        new DetailList<UIMailListEntry>(this, CacheSelectionManager, uiTemplate, uiContainer)
        {
            Dialog = uiDialog,
            FillDialog = entry => (uiDialog!.uiMailList, uiDialog.MailId) = (this, entry.Data?.Id),
            Key = static entry => entry.Data?.Id,
            OpensBefore = true,
        };

    public void Refresh()
    {
        refreshCountDown = autoRefreshDuration;
        BaseGameNetworkManager.Singleton.RequestMailList(onlyNewMails, MailListCallback);
    }

    protected override void OnActivated()
    {
        List.OnActivated();
        buttonWrite?.interactable = false;
        Refresh();
    }

    protected override void OnDeactivated() => List.OnDeactivated();

    protected override void OnFrame()
    {
        refreshCountDown -= World.DeltaTime;
        if (refreshCountDown <= 0 && autoRefreshDuration > 0)
            Refresh();
    }

    private void MailListCallback(AckResponseCode code, ResponseMailListMessage? response)
    {
        if (!this.IsAlive())
            return;
        if (code == AckResponseCode.Timeout)
        {
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_CONNECTION_TIMEOUT);
            return;
        }
        buttonWrite?.interactable = code == AckResponseCode.Success;
        List.Fill(response?.mails, static (_, mail, entry) =>
        {
            entry.Data = mail;
            return true;
        });
    }
}
