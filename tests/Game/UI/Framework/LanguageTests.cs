namespace Vantrel.Game.Tests.UI;

public class LanguageTests : UITest
{
    private const string LANGUAGES = """
        <Language name="English" languageKey="ENG">
          <dataList><item key="CannotEquip" value="Cannot equip"/><item key="NoAmmo" value=""/></dataList>
        </Language>
        <Language name="German" languageKey="GER">
          <dataList><item key="UI_LABEL_NONE" value="Nichts"/><item key="Bag" value="Tasche"/></dataList>
        </Language>
        """;

    [Test]
    public void ATextComesFromTheLanguageThenFromEnglishThenFromTheCaller()
    {
        Assert.That(LanguageManager.GetText(UITextKeys.UI_LABEL_NONE), Is.EqualTo("None"), "before there is a manager");
        foreach (string question in (string[])["DeleteCharacterForGood", "GiveUpQuest"])
            Assert.That(LanguageManager.GetText(question), Does.Contain("{0}"));
        Show($"""{LANGUAGES}<template name="Shown"><LanguageManager languageList="English German"/></template>""");
        Assert.Multiple(() =>
        {
            Assert.That(LanguageManager.GetText(GameMessage.Type.CannotEquip), Is.EqualTo("Cannot equip"));
            Assert.That(LanguageManager.GetText(GameMessage.Type.NoAmmo), Is.Empty, "an empty text is a text");
            Assert.That(LanguageManager.GetText(UIFormatKeys.UI_FORMAT_WEIGHT_RATE, "?"), Is.EqualTo("?"));
            Assert.That(LanguageManager.GetText("", "?"), Is.EqualTo("?"));
        });
        LanguageManager.ChangeLanguage("GER");
        Assert.That(LanguageManager.GetText(GameMessage.Type.CannotEquip, "?"), Is.EqualTo("?"));
        Assert.That(LanguageManager.GetText(GameMessage.Type.NoAmmo), Is.EqualTo("No Ammo"));
        LanguageManager.ChangeLanguage("FRA");
        Assert.That(
            (LanguageManager.CurrentLanguageKey, World.Preferences.GetText("USER_LANG", "")), Is.EqualTo(("GER", "GER")));
    }

    [Test]
    public void AChangeReachesAllThatIsShown()
    {
        var shown = Show($"""
            {LANGUAGES}
            <WeaponType name="Blade" title="Blade"><titles><item key="GER" value="Klinge"/></titles></WeaponType>
            <template name="Shown">
              <LanguageManager languageList="English German"/>
              <object name="None"><Text/><TextWrapper/>
                <TextSetterByLocaleKey textWrapper="#None" defaultText="?">
                  <localeKeySetting customKey="UI_LABEL_NONE"/>
                </TextSetterByLocaleKey>
              </object>
              <object name="Bag"><Text/><UILanguageText dataKey="Bag" defaultText="Bag"/></object>
              <object name="Blade">
                <Text/><TextWrapper/><TextSetterByGameDataTitle gameData="Blade" textWrapper="#Blade"/>
              </object>
              <object name="Choice"><Toggle/><OnToggleChangeLanguage languageKey="GER"/></object>
            </template>
            """);
        string Texts() => string.Join(" ", shown.GetAllInChildren<Text>().Select(text => text.text));
        Assert.That(Texts(), Is.EqualTo("None Bag Blade"));
        shown.Find("Choice")!.Get<Toggle>()!.isOn = true;
        Frame();
        Assert.That(Texts(), Is.EqualTo("Nichts Tasche Klinge"));
    }
}
