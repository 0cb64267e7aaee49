namespace Vantrel.Game.UI;

/// <summary>Carries a role entry's data.</summary>
public sealed class GuildRoleEvent : ContentEvent<GuildRoleData>;
