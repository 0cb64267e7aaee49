namespace Vantrel.MMO;

/// <summary>Asks the central server for a new account.</summary>
public sealed class RequestUserRegisterMessage : CredentialsMessage;
