namespace Vantrel.MMO;

/// <summary>The settings of a back-end for the database service, which is another program.</summary>
public abstract class BaseDatabase : Component;
