namespace Vantrel.Game.Control;

/// <summary>Marks people who have a quest for the local player.</summary>
public sealed class NpcQuestIndicator : Component; // not built yet
