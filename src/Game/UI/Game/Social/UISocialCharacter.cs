namespace Vantrel.Game.UI;

/// <summary>A member, a friend or a found character: name, level, class, gauges, leader and online marks.</summary>
public class UISocialCharacter : UISelectionEntry<UISocialCharacterData>
{
    public UILocaleKeySetting formatKeyName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;

    /// <summary>Used to look up the leader. A panel sets it on its rows; a member dialog needs it from the layout.</summary>
    public UISocialGroup? uiSocialGroup;

    public TextWrapper? uiTextName;
    public TextWrapper? uiTextLevel;
    public UIGageValue? uiGageHp;
    public UIGageValue? uiGageMp;
    public UICharacterBuffs? uiCharacterBuffs;

    public List<SceneObject?> memberIsOnlineObjects = [];
    public List<SceneObject?> memberIsNotOnlineObjects = [];
    public List<SceneObject?> memberIsLeaderObjects = [];
    public List<SceneObject?> memberIsNotLeaderObjects = [];

    public UICharacterClass? uiCharacterClass;

    public override object? Subject => MemberId;

    private string MemberId => Data.socialCharacter.id ?? "";

    protected override void UpdateData()
    {
        var member = Data.socialCharacter;
        uiTextName?.text = formatKeyName.Format(ShownName.Of(member));
        uiTextLevel?.text = formatKeyLevel.Format(member.level.ToText());
        ShowGage(uiGageHp, member.currentHp, member.maxHp);
        ShowGage(uiGageMp, member.currentMp, member.maxMp);
        uiCharacterBuffs?.UpdateData(Data.characterEntity);
        bool isLeader = MemberId.Length > 0 && uiSocialGroup?.IsLeader(MemberId) == true;
        memberIsLeaderObjects.SetActive(isLeader);
        memberIsNotLeaderObjects.SetActive(!isLeader);
        uiCharacterClass?.Data = GameInstance.PlayerCharacters.GetValueOrDefault(member.dataId);
        ShowOnline();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        ShowOnline();
        if (MemberId.Length > 0)
            BaseGameNetworkManager.RequestOnlineCharacter(MemberId);
    }

    private static void ShowGage(UIGageValue? gage, int current, int max)
    {
        gage?.Update(current, max);
        gage?.textValue?.SetSceneObjectActive(max > 0);
    }

    private void ShowOnline()
    {
        bool isOnline = BaseGameNetworkManager.IsCharacterOnline(MemberId);
        memberIsOnlineObjects.SetActive(isOnline);
        memberIsNotOnlineObjects.SetActive(!isOnline);
    }
}
