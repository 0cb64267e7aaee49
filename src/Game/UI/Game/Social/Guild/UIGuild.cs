namespace Vantrel.Game.UI;

/// <summary>The local player's guild: level, message, members, roles, skills and the leader's buttons.</summary>
public class UIGuild : UISocialGroup<UIGuildCharacter>
{
    public UILocaleKeySetting formatKeyGuildName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLeaderName = UIFormatKeys.UI_FORMAT_SOCIAL_LEADER;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public UILocaleKeySetting formatKeySkillPoint = UIFormatKeys.UI_FORMAT_SKILL_POINTS;
    public UILocaleKeySetting formatKeyMessage = UIFormatKeys.UI_FORMAT_SOCIAL_LEADER;

    public UIGuildRole? uiRoleDialog;
    public UIGuildRole? uiRoleTemplate;
    public Transform? uiRoleContainer;

    /// <summary>Usable while a role is selected.</summary>
    public Button? buttonSetRole;

    public UIGuildSkill? uiSkillDialog;
    public UIGuildSkill? uiSkillTemplate;
    public Transform? uiSkillContainer;

    public TextWrapper? textGuildName;
    public TextWrapper? textLeaderName;
    public TextWrapper? textLevel;
    public UIGageValue? uiGageExp;
    public TextWrapper? textSkillPoint;
    public TextWrapper? textMessage;
    public InputFieldWrapper? inputFieldMessage;

    public UIGuildCreate? uiGuildCreate;
    public UIGuildRoleSetting? uiGuildRoleSetting;
    public UIGuildMemberRoleSetting? uiGuildMemberRoleSetting;

    /// <summary>
    /// The message last shown, so that an update that doesn't change it won't overwrite what the leader is typing.
    /// </summary>
    private string? guildMessage;

    public static GuildData? Guild => BaseGameNetworkManager.ClientGuild;

    public UIGuildRoleSelectionManager RoleSelectionManager =>
        UISelectionManager.Of<UIGuildRoleSelectionManager>(this, UISelectionMode.SelectSingle);

    public UIGuildSkillSelectionManager SkillSelectionManager =>
        UISelectionManager.Of<UIGuildSkillSelectionManager>(this, UISelectionMode.SelectSingle);

    private DetailList<UIGuildRole> RoleList => field ??=
        MakeList(RoleSelectionManager, uiRoleTemplate, uiRoleContainer, uiRoleDialog);

    private DetailList<UIGuildSkill> SkillList => field ??=
        MakeList(SkillSelectionManager, uiSkillTemplate, uiSkillContainer, uiSkillDialog);

    public override int GetSocialId() => OwningCharacter?.GuildId ?? 0;

    public override int GetMaxMemberAmount() => Guild?.MaxMember ?? 0;

    public override bool IsLeader(string characterId) => Guild?.IsLeader(characterId) == true;

    public override bool CanKick(string characterId) => Guild?.CanKick(characterId) == true;

    public bool IsRoleAvailable(byte guildRole) => Guild?.IsRoleAvailable(guildRole) == true;

    public void OnClickCreateGuild()
    {
        if (currentSocialId < 1)
            uiGuildCreate?.Show();
    }

    public void OnClickChangeLeader()
    {
        if (OwningCharacterIsLeader())
            ConfirmForSelected(UITextKeys.UI_GUILD_CHANGE_LEADER, UITextKeys.UI_GUILD_CHANGE_LEADER_DESCRIPTION,
                static (player, id) => player.CallServerChangeGuildLeader(id));
    }

    public void OnClickSetRole()
    {
        if (!OwningCharacterIsLeader() || Guild is not { } guild || RoleSelectionManager.SelectedUI is not { } entry)
            return;
        byte guildRole = (byte)RoleSelectionManager.IndexOf(entry);
        var role = guild.GetRole(guildRole);
        uiGuildRoleSetting?.Show(guildRole, role.Title, role.canInvite, role.canKick, role.shareExpPercentage);
    }

    public void OnClickSetMemberRole()
    {
        if (OwningCharacterIsLeader() && Guild is { } guild && MemberSelectionManager.SelectedUI is UIGuildCharacter entry)
            uiGuildMemberRoleSetting?.Show([.. guild.GetRoles()], entry.Data.socialCharacter, entry.GuildRole);
    }

    public void OnClickSetGuildMessage()
    {
        if (OwningCharacterIsLeader() && inputFieldMessage != null)
            OwningCharacter!.CallServerSetGuildMessage(inputFieldMessage.text);
    }

    public void OnClickKickFromGuild()
    {
        if (OwningCharacterCanKick())
            ConfirmForSelected(UITextKeys.UI_GUILD_KICK_MEMBER, UITextKeys.UI_GUILD_KICK_MEMBER_DESCRIPTION,
                static (player, id) => player.CallServerKickFromGuild(id));
    }

    public void OnClickLeaveGuild() => ConfirmLeaving(
        UITextKeys.UI_GUILD_LEAVE, UITextKeys.UI_GUILD_LEAVE_DESCRIPTION, UITextKeys.UI_GUILD_END_DESCRIPTION,
        static player => player.CallServerLeaveGuild());

    public void UpdateGuildUIs(GuildData? guild)
    {
        if (guild == null)
            return;
        var members = guild.GetSortedMembers(out var roles);
        FillMembers(members, (index, entry, data) => entry.Setup(data, roles[index], guild.GetRole(roles[index])));
        RoleList.Fill(guild.GetRoles(), static (_, role, entry) =>
        {
            entry.Data = role;
            return true;
        });
        SkillList.Fill(GameInstance.GuildSkills.Values, (_, skill, entry) =>
        {
            entry.Data = new UIGuildSkillData(skill, guild.GetSkillLevel(skill.DataId));
            return true;
        });
    }

    protected override bool Has(string characterId) => Guild?.IsMember(characterId) == true;

    protected override void UpdateUIs()
    {
        var guild = Guild;
        SocialCharacterData leader = default;
        guild?.TryGetMember(guild.leaderId, out leader);
        textGuildName?.text = formatKeyGuildName.Format(Markup.Escape(guild?.guildName ?? LanguageManager.GetUnknowTitle()));
        textLeaderName?.text = formatKeyLeaderName.Format(ShownName.Of(leader));
        textLevel?.text = formatKeyLevel.Format((guild?.level ?? 0).ToText());
        uiGageExp?.UpdateExp(guild?.level ?? 0, guild?.exp ?? 0, GameInstance.Singleton.SocialSystemSetting.GuildExpTree);
        textSkillPoint?.text = formatKeySkillPoint.Format((guild?.skillPoint ?? 0).ToText());
        ShowMessage(guild?.guildMessage ?? "");
        if (currentSocialId < 1)
        {
            // Otherwise their dialogs would stay open after leaving the guild.
            RoleSelectionManager.DeselectSelectedUI();
            SkillSelectionManager.DeselectSelectedUI();
        }
        base.UpdateUIs();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        inputFieldMessage?.characterLimit = GameInstance.Singleton.SocialSystemSetting.maxGuildMessageLength;
        RoleList.OnActivated();
        SkillList.OnActivated();
        Refill();
        BaseGameNetworkManager.Singleton.onClientUpdateGuild += OnUpdateGuild;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        buttonSetRole?.interactable = RoleSelectionManager.SelectedUI.IsAlive();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        uiGuildCreate?.Hide();
        RoleList.OnDeactivated();
        SkillList.OnDeactivated();
        BaseGameNetworkManager.Singleton.onClientUpdateGuild -= OnUpdateGuild;
    }

    private void ShowMessage(string message)
    {
        if (message == guildMessage)
            return;
        guildMessage = message;
        textMessage?.text = formatKeyMessage.Format(Markup.Escape(message).ReplaceLineEndings(" "));
        inputFieldMessage?.text = message;
    }

    /// <summary>Each member's state arrives in its own message, so the refill is deferred to once a frame.</summary>
    private void OnUpdateGuild(GuildData? guild) => World.Ui.BeforeLayout(this, Refill);

    private void Refill() => UpdateGuildUIs(Guild);
}
