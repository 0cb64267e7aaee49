namespace Vantrel.Game.Tests.UI;

/// <summary>Options of item entries and lists that the game's own layouts leave off.</summary>
public class ItemEntryTests : UITest
{
    private const string ITEMS = """
        <ShieldItem name="Lid" title="Lid" category="Gear"/><JunkItem name="Wax" title="Wax" category="Material"/>
        <JunkItem name="Pebble" title="Pebble"/>
        """;

    [TestCase("", ExpectedResult = "Lid +2|+2")]
    [TestCase("dontAppendRefineLevelToTitle='true'", ExpectedResult = "Lid|+2")]
    [TestCase("showLevelAsDefault='true'", ExpectedResult = "Lid +2|Lv: 3")]
    [TestCase("showAmountWhenMaxIsOne='true'", ExpectedResult = "Lid +2|+2|1/1")]
    public string AnEntryShowsLevelAndAmountAsItIsSetTo(string options)
    {
        var entry = Show(ITEMS + $"""
            <template name="Line"><Text/><TextWrapper/></template>
            <template name="Shown">
              <UICharacterItem uiTextTitle="#Title" uiTextLevel="#Level" uiTextStack="#Stack" {options}/>
              <use template="Line" name="Title"/><use template="Line" name="Level"/><use template="Line" name="Stack"/>
            </template>
            """);
        GameInstance.AddItems(World.Assets<BaseItem>());
        entry.Get<UICharacterItem>()!.Data =
            new(CharacterItem.Create(World.Asset<BaseItem>("Lid"), 3), 3, InventoryType.NonEquipItems);
        return string.Join('|', entry.Children.Where(line => line.IsActive).Select(line => line.Get<Text>()!.text));
    }

    [Test]
    public void ASlotShowsTheLockOfTheItemThatIsInIt()
    {
        var slot = Show(ITEMS + """
            <template name="Shown"><UICharacterItem uiTextLockRemainsDuration="#Lock"/>
              <object name="Lock"><Text/><TextWrapper/></object>
            </template>
            """);
        GameInstance.AddItems(World.Assets<BaseItem>());
        var (lid, wax) =
            (CharacterItem.Create(World.Asset<BaseItem>("Lid")), CharacterItem.Create(World.Asset<BaseItem>("Wax")));
        lid.Lock(30);
        foreach (var (item, isLocked) in (ReadOnlySpan<(CharacterItem, bool)>)[(lid, true), (wax, false), (lid, true)])
        {
            slot.Get<UICharacterItem>()!.Data = new(item, InventoryType.NonEquipItems);
            Frame();
            Assert.That(slot.Find("Lock")!.IsActive, Is.EqualTo(isLocked), item.GetItem()!.Name);
        }
    }

    [TestCase("", ExpectedResult = "Lid Wax Pebble")]
    [TestCase("Material", ExpectedResult = "Wax Pebble", Description = "an item without a category passes")]
    public string AListFiltersByCategory(string categories)
    {
        var list = Show(ITEMS + $"""
            <template name="Row"><Text/><TextWrapper/><UICharacterItem uiTextTitle="#"/></template>
            <template name="Shown">
              <UICharacterItems uiTemplate="Row" uiContainer="#" filterCategories="{categories}"/>
            </template>
            """);
        GameInstance.AddItems(World.Assets<BaseItem>());
        string[] bag = ["Lid", "Wax", "Pebble"];
        list.Get<UICharacterItems>()!.UpdateData(new PlayerCharacterData(),
            [.. bag.Select(name => CharacterItem.Create(World.Asset<BaseItem>(name)))]);
        return string.Join(' ', list.Children.Where(row => row.IsActive).Select(row => row.Get<Text>()!.text));
    }
}
