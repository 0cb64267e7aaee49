namespace Vantrel.Game.UI;

/// <summary>One skill at one level, with its cool-down; base of characters' and guilds' skills.</summary>
public abstract class SkillEntry<T> : UIDataForCharacter<T>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public UILocaleKeySetting formatKeyCoolDownDuration = UIFormatKeys.UI_FORMAT_SKILL_COOLDOWN_DURATION;
    public UILocaleKeySetting formatKeyCoolDownRemainsDuration = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeySkillType = UIFormatKeys.UI_FORMAT_SKILL_TYPE;

    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public TextWrapper? uiTextLevel;
    public Image? imageIcon;
    public TextWrapper? uiTextSkillType;
    public TextWrapper? uiTextCoolDownDuration;
    public TextWrapper? uiTextCoolDownRemainsDuration;

    /// <summary>Empties as the time runs out.</summary>
    public Image? imageCoolDownGage;
    public UIBuff? uiSkillBuff;

    public ContentEvent onSetLevelZeroData = new();
    public ContentEvent onSetNonLevelZeroData = new();

    // Whether the local player may spend a point on it now.
    public ContentEvent onAbleToLevelUp = new();
    public ContentEvent onUnableToLevelUp = new();

    private protected ShownCountdown coolDown;

    /// <summary>The displayed level.</summary>
    public abstract short Level { get; }

    /// <summary>What the server has last sent, in seconds.</summary>
    protected abstract float ServerCoolDown { get; }

    protected abstract float CoolDownDuration { get; }

    protected override void OnFrame()
    {
        base.OnFrame();
        coolDown.Run(
            ServerCoolDown, World.DeltaTime, CoolDownDuration, (uiTextCoolDownDuration, formatKeyCoolDownDuration),
            (uiTextCoolDownRemainsDuration, formatKeyCoolDownRemainsDuration), imageCoolDownGage);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        coolDown.Start(0);
    }

    private protected void ShowIdentity(BaseGameData? skill, string typeTitle)
    {
        (Level < 1 ? onSetLevelZeroData : onSetNonLevelZeroData).Invoke();
        skill.ShowTitle(uiTextTitle, formatKeyTitle);
        skill.ShowDescription(uiTextDescription, formatKeyDescription);
        skill.ShowIcon(imageIcon);
        uiTextLevel?.text = formatKeyLevel.Format(Level.ToText());
        uiTextSkillType?.text = formatKeySkillType.Format(typeTitle);
    }
}
