namespace Vantrel.Game.UI;

/// <summary>
/// A list of members with a counter, details of the selected one, and objects that follow the local player's place in the
/// group. The selection is kept by position.
/// </summary>
public abstract class UISocialGroup<T> : UISocialGroup where T : UISocialCharacter
{
    // {0}: how many there are, {1}: the limit.
    public UILocaleKeySetting formatKeyMemberAmount = UIFormatKeys.UI_FORMAT_SOCIAL_MEMBER_AMOUNT;
    public UILocaleKeySetting formatKeyMemberAmountNoLimit = UIFormatKeys.UI_FORMAT_SOCIAL_MEMBER_AMOUNT_NO_LIMIT;

    public T? uiMemberDialog;
    public T? uiMemberTemplate;
    public Transform? uiMemberContainer;
    public TextWrapper? textMemberAmount;

    public List<SceneObject?> owningCharacterIsInGroupObjects = [];
    public List<SceneObject?> owningCharacterIsNotInGroupObjects = [];
    public List<SceneObject?> owningCharacterIsLeaderObjects = [];
    public List<SceneObject?> owningCharacterIsNotLeaderObjects = [];
    public List<SceneObject?> owningCharacterCanKickObjects = [];
    public List<SceneObject?> owningCharacterCannotKickObjects = [];

    /// <summary>Usable while a member is selected.</summary>
    public List<Button?> memberButtons = [];

    /// <summary>The group id that was seen last.</summary>
    protected int currentSocialId;

    public int memberAmount { get; protected set; }

    public UISocialCharacterSelectionManager MemberSelectionManager =>
        UISelectionManager.Of<UISocialCharacterSelectionManager>(this, UISelectionMode.SelectSingle);

    protected static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    protected DetailList<UISocialCharacter> MemberList => field ??=
        MakeList(MemberSelectionManager, uiMemberTemplate, uiMemberContainer, uiMemberDialog);

    public override bool OwningCharacterIsLeader() => OwningCharacter is { } player && IsLeader(player.Id);

    public override bool OwningCharacterCanKick() => OwningCharacter is { } player && CanKick(player.Id);

    /// <summary>
    /// When the leader leaves, the group ends. The question closes if the lead changes hands meanwhile: the answer would
    /// mean something else.
    /// </summary>
    protected void ConfirmLeaving(
        UITextKeys title, UITextKeys leave, UITextKeys end, Action<BasePlayerCharacterEntity> request)
    {
        var (group, isLeader) = (GetSocialId(), OwningCharacterIsLeader());
        Confirm(
            title, isLeader ? end : leave, request,
            () => (GetSocialId(), OwningCharacterIsLeader()) == (group, isLeader));
    }

    /// <summary>The request gets the id of the member that is selected now, whatever refills follow.</summary>
    protected void ConfirmForSelected(
        UITextKeys title, UITextKeys description, Action<BasePlayerCharacterEntity, string> request)
    {
        if (MemberSelectionManager.SelectedUI?.Data.socialCharacter is { } member)
            Confirm(title, description, player => request(player, member.id), () => Has(member.id), member.characterName);
    }

    /// <summary>Whether that character is still there to be asked about.</summary>
    protected virtual bool Has(string characterId) => true;

    /// <summary>Asks Yes or No; Yes sends the request.</summary>
    /// <param name="isMeant">False once the question has lost its subject.</param>
    /// <param name="name">Fills the description.</param>
    private static void Confirm(
        UITextKeys title, UITextKeys description, Action<BasePlayerCharacterEntity> request, Func<bool> isMeant,
        string name = "")
    {
        if (UISceneGlobal.Singleton is not { uiMessageDialog: { } dialog })
            return;
        dialog.Show(
            LanguageManager.GetText(title), string.Format(LanguageManager.GetText(description), Markup.Escape(name)),
            showButtonOkay: false, showButtonYes: true, showButtonNo: true, onClickYes: () =>
            {
                if (OwningCharacter is { } player)
                    request(player);
            });
        dialog.CloseUnless(isMeant);
    }

    protected virtual void UpdateUIs()
    {
        int limit = GetMaxMemberAmount();
        textMemberAmount?.text =
            (limit < 1 ? formatKeyMemberAmountNoLimit : formatKeyMemberAmount).Format(memberAmount.ToText(), limit.ToText());
        owningCharacterIsInGroupObjects.SetActive(currentSocialId > 0);
        owningCharacterIsNotInGroupObjects.SetActive(currentSocialId < 1);
        owningCharacterIsLeaderObjects.SetActive(OwningCharacterIsLeader());
        owningCharacterIsNotLeaderObjects.SetActive(!OwningCharacterIsLeader());
        owningCharacterCanKickObjects.SetActive(OwningCharacterCanKick());
        owningCharacterCannotKickObjects.SetActive(!OwningCharacterCanKick());
    }

    /// <param name="bind">Fills the entry at an index, for entries that show more than their data.</param>
    protected void FillMembers(
        IReadOnlyList<SocialCharacterData> members, Action<int, T, UISocialCharacterData>? bind = null)
    {
        memberAmount = members.Count;
        UpdateUIs();
        MemberList.Fill(members, (index, member, entry) =>
        {
            entry.uiSocialGroup = this;
            var data = new UISocialCharacterData { socialCharacter = member };
            if (bind == null)
                entry.Data = data;
            else
                bind(index, (T)entry, data);
            return true;
        });
    }

    protected override void OnActivated()
    {
        MemberList.OnActivated();
        // Otherwise the first frame would show the group from the previous opening.
        FollowSocialId();
        UpdateUIs();
    }

    protected override void OnDeactivated() => MemberList.OnDeactivated();

    protected override void OnFrame()
    {
        FollowSocialId();
        bool hasChoice = MemberSelectionManager.SelectedUI.IsAlive();
        memberButtons.ForEach(button => button?.interactable = hasChoice);
    }

    protected internal override void OnLanguageChange() => UpdateUIs();

    /// <summary>A list whose selection is kept by position and whose dialog shows the selected entry's data.</summary>
    private protected DetailList<TUI> MakeList<TData, TUI, TDataEvent, TUIEvent>(
        UISelectionManager<TData, TUI, TDataEvent, TUIEvent> manager, TUI? template, Transform? container, TUI? dialog)
        where TUI : UISelectionEntry<TData>
        where TDataEvent : ContentEvent<TData>, new()
        where TUIEvent : ContentEvent<TUI>, new() =>
        new(this, manager, template, container)
        {
            Dialog = dialog,
            FillDialog = entry => (dialog!.selectionManager, dialog.Data) = (manager, entry.Data),
            Key = entry => manager.IndexOf(entry),
            OpensBefore = true,
        };

    private void FollowSocialId()
    {
        int socialId = GetSocialId();
        if (socialId == currentSocialId)
            return;
        currentSocialId = socialId;
        if (socialId > 0)
            UpdateUIs();
        else
            FillMembers([]);
    }
}
