namespace Vantrel.Game.UI;

/// <summary>Carries a role entry.</summary>
public sealed class UIGuildRoleEvent : ContentEvent<UIGuildRole>;
