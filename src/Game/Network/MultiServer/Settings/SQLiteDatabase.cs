namespace Vantrel.MMO;

/// <summary>The settings of a database in a file.</summary>
public class SQLiteDatabase : BaseDatabase
{
    public string dbPath = "./orvenstead.sqlite3";

    /// <summary>Used when the program runs with --editor.</summary>
    public string editorDbPath = "./orvenstead.sqlite3";
}
