namespace Vantrel.Game.UI;

/// <summary>A faction that a new character can join.</summary>
public class UIFaction : GameDataEntry<Faction>;

public sealed class FactionEvent : ContentEvent<Faction>;

public sealed class UIFactionEvent : ContentEvent<UIFaction>;

public sealed class UIFactionSelectionManager : UISelectionManager<Faction, UIFaction, FactionEvent, UIFactionEvent>;
