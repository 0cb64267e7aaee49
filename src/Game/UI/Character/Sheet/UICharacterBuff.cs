namespace Vantrel.Game.UI;

/// <summary>An active buff or debuff: its source and remaining time.</summary>
public class UICharacterBuff : UIDataForCharacter<CharacterBuff>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;

    /// <summary>For both durations, {0}: seconds.</summary>
    public UILocaleKeySetting formatKeyBuffDuration = UIFormatKeys.UI_FORMAT_BUFF_DURATION;
    public UILocaleKeySetting formatKeyBuffRemainsDuration = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public Image? imageIcon;
    public TextWrapper? uiTextDuration;
    public TextWrapper? uiTextRemainsDuration;

    /// <summary>Empties as the time runs out.</summary>
    public Image? imageDurationGage;
    public UIBuff? uiBuff;

    private ShownCountdown countdown;

    public override object? Subject => Data?.GetKey();

    protected override void UpdateData()
    {
        countdown.Start(Data.buffRemainsDuration);
        BaseGameData? source = Data.type switch
        {
            BuffType.SkillBuff or BuffType.SkillDebuff => Data.GetSkill(),
            BuffType.PotionBuff => Data.GetItem(),
            BuffType.GuildSkillBuff => Data.GetGuildSkill(),
            _ => null,
        };
        source.ShowTitle(uiTextTitle, formatKeyTitle);
        source.ShowIcon(imageIcon);
        uiBuff?.ShowIf(source != null, new UIBuffData(Data.GetBuff(), Data.level));
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Data is not { } buff)
            return;
        countdown.Run(
            buff.buffRemainsDuration, World.DeltaTime, buff.GetDuration(), (uiTextDuration, formatKeyBuffDuration),
            (uiTextRemainsDuration, formatKeyBuffRemainsDuration), imageDurationGage);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        countdown.Start(0);
    }
}

public sealed class CharacterBuffEvent : ContentEvent<CharacterBuff>;

public sealed class UICharacterBuffEvent : ContentEvent<UICharacterBuff>;

public sealed class UICharacterBuffSelectionManager
    : UISelectionManager<CharacterBuff, UICharacterBuff, CharacterBuffEvent, UICharacterBuffEvent>;
