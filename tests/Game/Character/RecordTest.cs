namespace Vantrel.Game.Tests.Character;

/// <summary>Base class for tests that load their own game data.</summary>
public abstract class RecordTest : GameTest
{
    /// <param name="content">The inner XML of a content file.</param>
    protected void Load(string content)
    {
        World.ReadContent($"<content>{content}</content>");
        Game.GameDatabase.LoadData(Game);
        GameInstance.AddCurrencies(World.Assets<Currency>());
    }

    protected static int Id(string name) => BaseGameData.MakeDataId(name);
}
