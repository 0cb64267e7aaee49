namespace Vantrel.Game.Tests.UI;

public class SheetTests : UITest
{
    private const string CONTENT = """
        <DamageElement name="Blow"/><DamageElement name="Flame"/>
        <WeaponType name="Knife"/>
        <WeaponItem name="Fists">
          <damageAmount damageElement="Blow"><amount><baseAmount min="1" max="2"/></amount></damageAmount>
        </WeaponItem>
        <WeaponItem name="Long" weaponType="Knife">
          <damageAmount damageElement="Blow"><amount><baseAmount min="10" max="12"/></amount></damageAmount>
          <increaseDamages>
            <item damageElement="Flame"><amount><baseAmount min="1" max="1"/></amount></item>
          </increaseDamages>
        </WeaponItem>
        <WeaponItem name="Short" weaponType="Knife">
          <damageAmount damageElement="Blow"><amount><baseAmount min="5" max="6"/></amount></damageAmount>
        </WeaponItem>
        <Attribute name="Brawn"/>
        <PlayerCharacter name="Warden">
          <stats><baseStats hp="99.7"/></stats>
          <attributes><item attribute="Brawn"><amount baseAmount="3"/></item></attributes>
        </PlayerCharacter>
        <template name="Shown">
          <UICharacter notForOwningCharacter="true" uiTextWeaponDamages="#Damage" uiTextName="#Name" uiTextGold="#Gold"
              uiCharacterStats="#Stats">
            <uiGageExp textValue="#Exp"/><uiGageHp textValue="#Hp"/>
            <uiCharacterAttributes><item attribute="Brawn" ui="#Brawn"/></uiCharacterAttributes>
          </UICharacter>
          <object name="Damage"><Text/><TextWrapper/></object><object name="Name"><Text/><TextWrapper/></object>
          <object name="Stats"><Text/><TextWrapper/><UICharacterStats uiTextHp="#Stats"/></object>
          <object name="Hp"><Text/><TextWrapper/></object>
          <object name="Gold"><Text/><TextWrapper/></object><object name="Exp"><Text/><TextWrapper/></object>
          <object name="Brawn">
            <UICharacterAttribute uiTextAmount="#Brawn/Amount"/><object name="Amount"><Text/><TextWrapper/></object>
          </object>
        </template>
        """;

    [TestCase("Long", "Short", ExpectedResult = "11~13|6~7")]
    [TestCase("", "Short", ExpectedResult = "5~6")]
    [TestCase("", "", ExpectedResult = "1~2")]
    public string EachHandsWeaponHasALine(string right, string left)
    {
        var sheet =
            Open(new PlayerCharacterData { EquipWeapons = new() { rightHand = Hold(right), leftHand = Hold(left) } });
        return sheet.Find("Damage")!.Get<Text>()!.text.Replace("\n", "|");
    }

    [TestCase(1, ExpectedResult = "7/100")]
    [TestCase(3, ExpectedResult = "7/300")]
    [TestCase(4, ExpectedResult = "300/300", Description = "nothing more to learn")]
    public string TheGaugeLeadsToTheNextLevel(short level)
    {
        Game.expTree = [100, 200, 300];
        return Open(new PlayerCharacterData { Level = level, Exp = 7 }).Find("Exp")!.Get<Text>()!.text;
    }

    [Test]
    public void ASavedRecordShowsWhatItHas()
    {
        var sheet = Open(new PlayerCharacterData
        {
            DataId = BaseGameData.MakeDataId("Warden"),
            CharacterName = "<color=red>Ann",
            Gold = 1250,
        });
        Assert.That(
            (sheet.Find("Name")!.Get<Text>()!.text.Replace("\u200B", ""),
                sheet.Find("Name")!.Get<Text>()!.Layout.Lines[0].Width > 0,
                sheet.Find("Gold")!.Get<Text>()!.text, sheet.Find("Brawn/Amount")!.Get<Text>()!.text),
            Is.EqualTo(("<color=red>Ann", true, "Gold: 1,250", "3")));
    }

    [Test]
    public void TheSheetAndTheGaugeShowTheSameMaximum()
    {
        var sheet = Open(new PlayerCharacterData { DataId = BaseGameData.MakeDataId("Warden"), CurrentHp = 7 });
        Frame();
        Assert.That(
            (sheet.Find("Stats")!.Get<Text>()!.text, sheet.Find("Hp")!.Get<Text>()!.text), Is.EqualTo(("Hp: 99", "7/99")));
    }

    private static CharacterItem Hold(string name) =>
        name.Length == 0 ? CharacterItem.Empty : CharacterItem.Create(BaseGameData.MakeDataId(name));

    private SceneObject Open(PlayerCharacterData character)
    {
        var sheet = Show(CONTENT);
        GameInstance.AddItems(World.Assets<BaseItem>());
        GameInstance.AddCharacters(World.Assets<PlayerCharacter>());
        GameInstance.AddAttributes(World.Assets<Attribute>());
        Game.defaultWeaponItem = World.Asset<BaseItem>("Fists");
        Game.defaultDamageElement = World.Asset<DamageElement>("Blow");
        sheet.Get<UICharacter>()!.Data = character;
        return sheet;
    }
}
