namespace Vantrel.MMO;

/// <summary>Asks the central server to delete one of the user's characters.</summary>
public sealed class RequestDeleteCharacterMessage : CharacterIdMessage;
