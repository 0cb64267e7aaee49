namespace Vantrel.Game.Tests.Character;

/// <summary>Brings the data that the test describes into the game.</summary>
public abstract class RecordTest : GameTest
{
    /// <param name="content">What would stand in a content file.</param>
    protected void Load(string content)
    {
        World.ReadContent($"<content>{content}</content>");
        Game.GameDatabase.LoadData(Game);
        GameInstance.AddCurrencies(World.Assets<Currency>());
        GameInstance.AddDamageElements(World.Assets<DamageElement>());
    }

    protected static int Id(string name) => BaseGameData.MakeDataId(name);
}
