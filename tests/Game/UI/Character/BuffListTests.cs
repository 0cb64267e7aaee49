namespace Vantrel.Game.Tests.UI;

public class BuffListTests : UITest
{
    private readonly PlayerCharacterData character = new();
    private SceneObject panel = null!;

    [SetUp]
    public void MakeList()
    {
        panel = Show("""
            <PotionItem name="Tea" title="Tea"><buff><duration baseAmount="40"/></buff></PotionItem>
            <template name="Shown">
              <UICharacterBuffs uiCharacterBuffTemplate="Row" uiCharacterBuffContainer="#Rows" uiBuffDialog="#Dialog"/>
              <object name="Rows"><VerticalGroup/></object>
              <object name="Dialog" active="false">
                <UICharacterBuff uiTextTitle="#Dialog/Title"/><object name="Title"><Text/><TextWrapper/></object>
              </object>
            </template>
            <template name="Row">
              <UICharacterBuff uiTextTitle="#Title" uiTextRemainsDuration="#Rest" imageDurationGage="#Gage"/>
              <object name="Title"><Text/><TextWrapper/></object>
              <object name="Rest"><Text/><TextWrapper/></object>
              <object name="Gage"><Image/></object>
            </template>
            """);
        GameInstance.AddItems([World.Asset<BaseItem>("Tea")]);
    }

    [Test]
    public void TimeRunsDownByItselfAndIsAskedForAgainAtItsEnd()
    {
        var tea = Add(BuffType.PotionBuff, "Tea", 1.5f);
        panel.Get<UICharacterBuffs>()!.UpdateData(character);
        Run(1.2);
        Assert.That(Rest(0), Is.EqualTo("0"));
        tea.buffRemainsDuration = 30;
        Run(0.2);
        Assert.That(Rest(0), Is.EqualTo("0"), "the last moment of its own time");
        Run(0.2);
        Assert.That(
            (Rest(0), Row(0).Find("Gage")!.Get<Image>()!.fill),
            Is.EqualTo(("30", 0.75f).ToTuple()).Using<(string, float), Tuple<string, float>>(
                (a, b) => a.Item1 == b.Item1 && Math.Abs(a.Item2 - b.Item2) < 0.01f));
        tea.buffRemainsDuration = 0.8f;
        Run(30);
        Assert.That(Row(0).Find("Rest")!.IsActive, Is.False);
    }

    [Test]
    public void TheSelectedOneStaysSelectedAndWhatIsOverIsHidden()
    {
        Add(BuffType.SpawnBuff, "Nothing", 5);
        Add(BuffType.PotionBuff, "Tea", 5);
        var list = panel.Get<UICharacterBuffs>()!;
        list.UpdateData(character);
        Assert.That(Row(0).Find("Title")!.Get<Text>()!.text, Is.EqualTo("Unknow"));
        Row(1).Get<UICharacterBuff>()!.OnClickSelect();
        character.Buffs[0].buffRemainsDuration = 0;
        list.UpdateData(character);
        Assert.That(
            (Row(0).IsActive, panel.Find("Dialog")!.IsActive, panel.Find("Dialog/Title")!.Get<Text>()!.text),
            Is.EqualTo((false, true, "Tea")));
        list.UpdateData(null);
        Assert.That((Row(1).IsActive, panel.Find("Dialog")!.IsActive), Is.EqualTo((false, false)));
    }

    private CharacterBuff Add(BuffType type, string name, float rest)
    {
        var buff = CharacterBuff.Create(type, BaseGameData.MakeDataId(name), 1);
        buff.buffRemainsDuration = rest;
        character.Buffs.Add(buff);
        return buff;
    }

    private SceneObject Row(int index) => panel.Find("Rows")!.Children[index];

    private string Rest(int index) => Row(index).Find("Rest")!.Get<Text>()!.text;

    private void Run(double seconds)
    {
        for (; seconds > 0.001; seconds -= 0.02)
            Frame();
    }
}
