using System.Text.RegularExpressions;

namespace Vantrel.Game.Tests.UI;

/// <summary>The game's own details of its own items, skills and quests.</summary>
public partial class DetailTextTests : UITest
{
    [SetUp]
    public void LoadEverything()
    {
        World.LoadContent(GameContent.Folder);
        World.Instantiate(World.Asset<SceneObject>("Languages"));
        Game.gameplayRule = World.Asset<DefaultGameplayRule>("WicklandRule");
        Game.defaultDamageElement = World.Asset<DamageElement>("Blow");
        GameInstance.AddItems(World.Assets<BaseItem>());
        GameInstance.AddSkills(World.Assets<BaseSkill>());
        GameInstance.AddQuests(World.Assets<Quest>());
        GameInstance.AddCharacters(World.Assets<BaseCharacter>());
    }

    /// <summary>A sale for nothing is the exception: that is what a player wants to know.</summary>
    [TestCase("ENG")]
    [TestCase("GER")]
    public void NoLineTellsOfSomethingThatIsntThere(string language)
    {
        LanguageManager.ChangeLanguage(language);
        var quest = Open<UICharacterQuest>("QuestFacts");
        var item = Open<UICharacterItem>("ItemFacts");
        var skill = Open<UICharacterSkill>("SkillDetails");
        var player = new PlayerCharacterData().SetNewPlayerCharacterData("Ann", BaseGameData.MakeDataId("Warden"), 0);
        var faults = new List<string>();
        foreach (var shown in World.Assets<Quest>())
        {
            quest.Setup(CharacterQuest.Create(shown), player, -1);
            Look(quest, shown);
        }
        foreach (var shown in World.Assets<BaseItem>())
        {
            item.Setup(new UICharacterItemData(shown, 1, InventoryType.NonEquipItems), player, -1);
            Look(item, shown);
        }
        foreach (var shown in World.Assets<BaseSkill>())
        {
            skill.Setup(new UICharacterSkillData(shown, 1), player, -1);
            Look(skill, shown);
        }
        Assert.That(string.Join('\n', faults), Is.Empty);

        void Look(Component details, BaseGameData shown)
        {
            Frame();
            faults.AddRange(from text in details.SceneObject.GetAllInChildren<Text>()
                            from line in text.text.Split('\n')
                            where NoAmount().IsMatch(line)
                            select $"{shown.Name}: {line}");
        }
    }

    [TestCase("KneeKick", 1, "Debuff/Duration", ExpectedResult = "Duration: 2 s")]
    [TestCase("KneeKick", 2, "Debuff/Duration", ExpectedResult = "Duration: 2.5 s")]
    [TestCase("KneeKick", 3, "Debuff/Duration", ExpectedResult = "Duration: 3 s")]
    [TestCase("HookedCut", 3, "CoolDown", ExpectedResult = "Cooldown: 5.2 s")]
    public string SkillsTellTheirTrueSeconds(string name, short level, string line)
    {
        var skill = Open<UICharacterSkill>("SkillDetails");

        // The line must follow from one level to the next, also where both round to the same number.
        for (short shown = 1; shown <= level; shown++)
        {
            skill.Data = new UICharacterSkillData(World.Asset<BaseSkill>(name), shown);
            Frame();
        }
        return skill.SceneObject.Find($"Now/{line}")!.Get<Text>()!.text;
    }

    /// <summary>Over their heads stands the title of the map's list, and over what they say that of the page.</summary>
    [TestCase("People", "Hauptmann Brand")]
    [TestCase("PaintedPeople", "Nell, gemalt")]
    public void PeopleHaveOneGermanName(string list, string example)
    {
        LanguageManager.ChangeLanguage("GER");
        GameInstance.AddMapNpcs(World.Asset<NpcDatabase>(list).maps);
        var people = GameInstance.MapNpcs.Values.SelectMany(static npcs => npcs).ToList();
        Assert.That(people.Select(npc => npc.entityTemplate!.Title), Has.Member(example));
        Assert.That(
            from npc in people
            from page in npc.graph?.nodes ?? [npc.startDialog!]
            where page.Title != npc.entityTemplate!.Title
            select $"{npc.entityTemplate!.Title}: {page.Title}",
            Is.Empty);
    }

    private T Open<T>(string template) where T : Component =>
        World.Instantiate(World.Asset<SceneObject>(template), Canvas).Get<T>()!;

    [GeneratedRegex(@"^(?!Sell Price|Verkaufspreis).*: (\+|\d+/)?0([.,]0+)?( s|%| %)?$")]
    private static partial Regex NoAmount();
}
