namespace Vantrel.Game.UI;

/// <summary>A character's name plate or target plate: level, gauges, cast bar and buffs.</summary>
public class UICharacterEntity : UIDamageableEntity<BaseCharacterEntity>
{
    /// <summary>{0}: the level.</summary>
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;

    /// <summary>{0}: the seconds left.</summary>
    public UILocaleKeySetting formatKeySkillCastDuration = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextLevel;
    public UIGageValue? uiGageMp;

    /// <summary>Shown while the character casts.</summary>
    public SceneObject? uiSkillCastContainer;
    public TextWrapper? uiTextSkillCast;

    /// <summary>Fills up as the cast goes on.</summary>
    public Image? imageSkillCastGage;
    public UICharacterBuffs? uiCharacterBuffs;

    private ShownValue<short> level;
    private ShownValue<float> castRest;

    /// <summary>A hidden character's plate is shown only to its owner.</summary>
    protected override bool ValidateToUpdateUI() =>
        base.ValidateToUpdateUI() && (Data!.IsOwnerClient || !Data.GetCaches()!.IsHide);

    protected override void UpdateUI()
    {
        base.UpdateUI();
        if (CacheCanvas.IsEnabled)
            uiCharacterBuffs?.UpdateData(Data);
    }

    protected override void UpdateTexts()
    {
        base.UpdateTexts();
        if (level.Change(Data?.Level ?? 1))
            uiTextLevel?.text = formatKeyLevel.Format((Data?.Level ?? 1).ToText());
        uiGageMp?.Update(Data?.CurrentMp ?? 0, Data?.GetCaches()?.MaxMp ?? 0);

        float rest = Data?.CastingSkillCountDown ?? 0;
        float duration = Data?.CastingSkillDuration ?? 0;
        uiSkillCastContainer?.SetActive(rest > 0 && duration > 0);
        if (!castRest.Change(rest))
            return;
        uiTextSkillCast?.text = formatKeySkillCastDuration.Format(rest.ToText("N2"));
        imageSkillCastGage?.fill = duration > 0 ? 1 - rest / duration : 0;
    }
}
