namespace Vantrel.Game.Tests.UI;

public class ListTests : UITest
{
    private readonly List<string> told = [];

    [Test]
    public void ARefillKeepsTheSelectionAndItsDialog()
    {
        var panel = Show("""
            <template name="Shown">
              <GoodsList uiTemplate="Row" uiContainer="#Rows" uiDialog="#Dialog"/>
              <object name="Rows"><VerticalGroup/><object name="Sample"/></object>
              <object name="Dialog" active="false"><Goods/></object>
            </template>
            <template name="Row"><Image pointerTarget="true"/><Goods objectSelected="#Mark"/>
              <Button/><on event="onClick" target="#" call="OnClickSelect"/><object name="Mark"/>
            </template>
            """);
        var (list, dialog, rows) = (panel.Get<GoodsList>()!, panel.Find("Dialog")!.Get<Goods>()!, panel.Find("Rows")!);
        list.Fill("wax", "reed", "wool");
        Frame();
        Assert.That(rows.Children, Has.Count.EqualTo(3), "the designer's sample is gone");
        Hand.Click(rows.Children[1]);
        Assert.That((dialog.IsVisible(), dialog.Data), Is.EqualTo((true, "reed")));

        int closed = 0;
        dialog.onHide.Add(() => closed++);
        list.Fill("oak", "wax", "reed", "wool");
        Assert.That((dialog.IsVisible(), dialog.Data, Marked(rows)), Is.EqualTo((true, "reed", "reed")));
        Assert.That(closed, Is.Zero, "it isn't closed in between");
        list.Fill("oak");
        Assert.That(
            (dialog.IsVisible(), Marked(rows), rows.Children.Count(row => row.IsActive)), Is.EqualTo((false, "", 1)));
        list.Fill("reed", "wool");
        Assert.That(rows.Children, Has.Count.EqualTo(4), "rows are kept");

        Frame();
        Hand.Click(rows.Children[0]);
        dialog.Hide();
        Assert.That(Marked(rows), Is.Empty, "closing the dialog clears the selection");

        panel.Get<GoodsManager>()!.selectionMode = UISelectionMode.SelectMultiple;
        rows.Children[0].Get<Goods>()!.OnClickSelect();
        rows.Children[1].Get<Goods>()!.OnClickSelect();
        list.Fill("oak", "reed", "wool");
        Assert.That(Marked(rows), Is.EqualTo("reedwool"), "each of several");
        panel.SetActive(false);
        panel.SetActive(true);
        list.Fill("oak", "reed", "wool");
        Assert.That(Marked(rows), Is.Empty, "a closed list forgets them all");
    }

    [Test]
    public void RowsAreMadeAtFullSizeAlsoWithoutACallback()
    {
        var panel = Show("""
            <template name="Shown"><UIList uiTemplate="Row" uiContainer="#"/></template>
            <template name="Row" scale="2 2 2"/>
            """);
        panel.Get<UIList>()!.Generate([1, 2]);
        Assert.That(panel.Children.Select(row => row.Transform.LocalScale), Is.EqualTo(new[] { Vector3.One, Vector3.One }));
    }

    [TestCase(false, ExpectedResult = "a2 b2 (c1)")]
    [TestCase(true, ExpectedResult = "Sample a2 b2 (c1)")]
    public string ARefillReusesItsRowsAndHidesTheRest(bool keepsSamples)
    {
        var panel = Show("""
            <template name="Shown"><UIList uiTemplate="Row" uiContainer="#"/><object name="Sample"/></template>
            <template name="Row"/>
            """);
        var list = panel.Get<UIList>()!;
        list.doNotRemoveContainerChildren = keepsSamples;
        list.Generate("abc", (_, letter, row) => row!.Name = $"{letter}1");
        list.HideAll();
        list.Generate("ab", (_, letter, row) => row!.Name = $"{letter}2");
        Frame();
        return string.Join(' ', panel.Children.Select(row => row.IsActive ? row.Name : $"({row.Name})"));
    }

    [TestCase(UISelectionMode.SelectSingle, ExpectedResult = "")]
    [TestCase(UISelectionMode.Toggle, ExpectedResult = "A")]
    [TestCase(UISelectionMode.SelectMultiple, ExpectedResult = "ABC")]
    public string ClicksSelectByTheManagersMode(UISelectionMode mode)
    {
        var (manager, entries) = MakeEntries(mode);
        foreach (int clicked in (int[])[0, 1, 2, 0, 0])
            entries[clicked].OnClickSelect();
        return string.Concat(manager.GetSelectedUIs().Select(entry => entry.Data));
    }

    [Test]
    public void BeforeASelectionTheOldOneStillStands()
    {
        var (manager, entries) = MakeEntries(UISelectionMode.SelectSingle);
        manager.Select(entries[0]);
        void Tell(string moment) => told.Add(
            $"{moment}:{manager.SelectedUI?.Data}:{string.Concat(manager.GetSelectedUIs().Select(entry => entry.Data))}");
        manager.eventOnSelect!.Add(_ => Tell("select"));
        manager.eventOnDataSelected!.Add(_ => Tell("selected"));
        manager.eventOnDeselect!.Add(_ => Tell("deselect"));
        manager.eventOnDataDeselected!.Add(_ => Tell("deselected"));
        manager.Select(1);
        manager.Select(9);
        manager.DeselectSelectedUI();
        manager.DeselectAll();
        Assert.That(told, Is.EqualTo(new[] { "select:A:AB", "selected:B:B", "deselect:B:B", "deselected::" }));
    }

    [Test]
    public void AnEntryRefreshesItselfEveryHalfSecond()
    {
        var entry = Canvas.Add<Goods>();
        Assert.That(entry.Refreshed, Is.EqualTo(1), "as it is activated");
        for (int i = 0; i < 9; i++)
            World.Frame(0.125);
        Assert.That(entry.Refreshed, Is.EqualTo(4));
        entry.SetData(5);
        entry.SetData("wax");
        entry.Data = "wax";
        Assert.That(entry.Refreshed, Is.EqualTo(6));
    }

    private static string Marked(SceneObject rows) =>
        string.Concat(
            rows.Children.Where(row => row.IsActive && row.Find("Mark")!.IsActive).Select(row => row.Get<Goods>()!.Data));

    private (GoodsManager Manager, List<Goods> Entries) MakeEntries(UISelectionMode mode)
    {
        var manager = Canvas.Add<GoodsManager>();
        manager.selectionMode = mode;
        List<Goods> entries = [];
        foreach (string name in (string[])["A", "B", "C"])
        {
            var entry = new SceneObject(name, Canvas).Add<Goods>();
            entry.Data = name;
            entries.Add(entry);
            manager.Add(entry);
        }
        return (manager, entries);
    }

    public sealed class Goods : UISelectionEntry<string>
    {
        public int Refreshed { get; private set; }

        protected override void UpdateData() { }

        protected override void UpdateUI() => Refreshed++;
    }

    public sealed class GoodsEvent : ContentEvent<Goods>;

    public sealed class TextEvent : ContentEvent<string>;

    public sealed class GoodsManager : UISelectionManager<string, Goods, TextEvent, GoodsEvent>;

    /// <summary>A list panel built the way the game's screens are.</summary>
    public sealed class GoodsList : UIBase
    {
        public Goods? uiTemplate;
        public Transform? uiContainer;
        public Goods? uiDialog;

        private DetailList<Goods>? list;

        private DetailList<Goods> List =>
            list ??= new DetailList<Goods>(this, SceneObject.GetOrAdd<GoodsManager>(), uiTemplate, uiContainer)
            {
                Dialog = uiDialog,
                FillDialog = entry => uiDialog!.Data = entry.Data,
                Key = entry => entry.Data,
            };

        public void Fill(params string[] goods) => List.Fill(goods, (_, name, entry) =>
        {
            entry.Data = name;
            return true;
        });

        protected override void OnActivated() => List.OnActivated();

        protected override void OnDeactivated() => List.OnDeactivated();
    }
}
