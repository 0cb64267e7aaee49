namespace Vantrel.MMO;

/// <summary>The settings of a database on a server.</summary>
public class MySQLDatabase : BaseDatabase
{
    public string address = "127.0.0.1";
    public int port = 3306;
    public string username = "root";
    public string password = "";
    public string dbName = "orvenstead";
}
