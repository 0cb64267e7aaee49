namespace Vantrel.MMO;

/// <summary>Logs a client in at the central server.</summary>
public sealed class RequestUserLoginMessage : CredentialsMessage;
