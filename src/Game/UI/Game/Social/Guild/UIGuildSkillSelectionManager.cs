namespace Vantrel.Game.UI;

/// <summary>The selection of a guild's skill list.</summary>
public sealed class UIGuildSkillSelectionManager
    : UISelectionManager<UIGuildSkillData, UIGuildSkill, GuildSkillEvent, UIGuildSkillEvent>;
