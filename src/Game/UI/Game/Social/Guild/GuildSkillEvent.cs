namespace Vantrel.Game.UI;

/// <summary>Carries a guild skill entry's data.</summary>
public sealed class GuildSkillEvent : ContentEvent<UIGuildSkillData>;
