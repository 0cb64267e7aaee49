namespace Vantrel.Game.UI;

/// <summary>The selection of a guild's role list.</summary>
public sealed class UIGuildRoleSelectionManager
    : UISelectionManager<GuildRoleData, UIGuildRole, GuildRoleEvent, UIGuildRoleEvent>;
