namespace Vantrel.MMO;

/// <summary>The settings of the database service: its address, its port and its back-ends. It handles no messages.</summary>
public class DatabaseNetworkManager : NetManager
{
    /// <summary>The one in use.</summary>
    public BaseDatabase? database;

    /// <summary>Chosen among by the server instance's <c>databaseOptionIndex</c>.</summary>
    public List<BaseDatabase> databaseOptions = [];
}
