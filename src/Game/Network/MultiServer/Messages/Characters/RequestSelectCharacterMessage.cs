namespace Vantrel.MMO;

/// <summary>Tells the central server which character the user wants to play.</summary>
public sealed class RequestSelectCharacterMessage : CharacterIdMessage;
