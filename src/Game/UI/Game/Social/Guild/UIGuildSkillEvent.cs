namespace Vantrel.Game.UI;

/// <summary>Carries a guild skill entry.</summary>
public sealed class UIGuildSkillEvent : ContentEvent<UIGuildSkill>;
