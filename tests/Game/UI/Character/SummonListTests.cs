namespace Vantrel.Game.Tests.UI;

public class SummonListTests : UITest
{
    [Test]
    public void PetsComeFirstAndThoseOfOneSkillShareAnEntry()
    {
        var panel = Show("""
            <PetItem name="Egg" title="Egg"/> <Skill name="Call" title="Call"/>
            <template name="Shown">
              <UICharacterSummons uiCharacterSummonTemplate="Row" uiCharacterSummonContainer="#Rows"
                  uiSummonDialog="#Dialog"/>
              <object name="Rows"><VerticalGroup/></object>
              <object name="Dialog" active="false">
                <UICharacterSummon uiTextTitle="#Dialog/Title"/><object name="Title"><Text/><TextWrapper/></object>
              </object>
            </template>
            <template name="Row">
              <UICharacterSummon uiTextTitle="#Title" uiTextStack="#Count" uiTextRemainsDuration="#Rest"/>
              <on event="onStackEntriesEmpty" target="#Count" call="SetActive" arg="false"/>
              <on event="onStackEntriesNotEmpty" target="#Count" call="SetActive" arg="true"/>
              <object name="Title"><Text/><TextWrapper/></object>
              <object name="Count"><Text/><TextWrapper/></object>
              <object name="Rest"><Text/><TextWrapper/></object>
            </template>
            """);
        GameInstance.AddItems([World.Asset<BaseItem>("Egg")]);
        GameInstance.AddSkills([World.Asset<BaseSkill>("Call")]);
        var character = new PlayerCharacterData();
        Add(SummonType.Skill, "Call", 1, 8);
        Add(SummonType.Skill, "Call", 2, 30);
        Add(SummonType.Pet, "Egg", 3, 0);
        var list = panel.Get<UICharacterSummons>()!;
        list.UpdateData(character);
        Frame();
        Assert.That(Rows(), Is.EqualTo(new[] { "Egg", "Call ×2, 8 s" }));

        panel.Find("Rows")!.Children[1].Get<UICharacterSummon>()!.OnClickSelect();
        Assert.That(Details(), Is.EqualTo((true, "Call")));
        character.Summons.RemoveAt(0);
        list.UpdateData(character);
        Frame();
        Assert.That(
            (Rows(), Details().IsOpen), Is.EqualTo((new[] { "Egg", "Call, 30 s" }, false)), "the selected one has gone");

        void Add(SummonType type, string source, uint objectId, float rest)
        {
            var summon = CharacterSummon.Create(type, BaseGameData.MakeDataId(source));
            (summon.objectId, summon.summonRemainsDuration) = (objectId, rest);
            character.Summons.Add(summon);
        }

        (bool IsOpen, string Title) Details() =>
            (panel.Find("Dialog")!.IsActive, panel.Find("Dialog/Title")!.Get<Text>()!.text);

        string[] Rows() => [.. panel.Find("Rows")!.Children.Where(row => row.IsActive).Select(row =>
            Part(row, "Title") + (Part(row, "Count") is { } count ? $" ×{count}" : "")
                + (Part(row, "Rest") is { } rest ? $", {rest} s" : ""))];

        string? Part(SceneObject row, string name) =>
            row.Find(name) is { IsActive: true } part ? part.Get<Text>()!.text : null;
    }
}
