namespace Vantrel.Game.UI;

/// <summary>What a guild skill entry shows.</summary>
/// <param name="targetLevel">0 for a skill that the guild hasn't learned.</param>
public readonly record struct UIGuildSkillData(GuildSkill? guildSkill, short targetLevel);
