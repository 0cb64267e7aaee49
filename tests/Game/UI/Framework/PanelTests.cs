namespace Vantrel.Game.Tests.UI;

public class PanelTests : UITest
{
    [Test]
    public void APanelHiddenAtCreationIsNeverActivated()
    {
        var hud = Show("""
            <template name="Shown">
              <object name="Hidden"><Listener hideOnAwake="true"/></object>
              <object name="Closed"><Listener root="#First" hideOnAwake="true"/></object><object name="First"/>
              <object name="Awake"><Listener root="#Second" hideOnAwake="true" opensItself="true"/></object>
              <object name="Second"/>
              <object name="Open"><Listener root="#Third"/></object><object name="Third"/>
              <object name="Shown"><Listener/></object>
              <object name="Later" active="false"><Listener hideOnAwake="true"/></object>
            </template>
            """);
        Assert.That(
            Listener.Heard(World),
            Is.EqualTo("Hidden:hide Closed:hide Awake:hide Open:show Shown:show Awake:on Open:on Shown:on"));
        Assert.That(hud.Find("Hidden")!.Get<Listener>()!.IsVisible(), Is.False);

        Listener.Forget(World);
        hud.Find("Later")!.Get<Listener>()!.Show();
        Assert.That(
            Listener.Heard(World), Is.EqualTo("Later:on Later:show"), "asked to show before it was created, it stays");
    }

    [Test]
    public void HintsForAWindowStayAsTheyAreWithoutAGameplayScreen()
    {
        var hints = Show("""
            <template name="Shown">
              <ShopUIActivator activateObjects="#Lit #Dark"/>
              <object name="Lit"/><object name="Dark" active="false"/>
            </template>
            """);
        Assert.That((hints.Find("Lit")!.IsActive, hints.Find("Dark")!.IsActive), Is.EqualTo((true, false)));
    }

    [Test]
    public void TheSignsOfThePickUpListWaitForADrop()
    {
        var shown = Show("""
            <template name="Shown"><UIPickupItemManager signalObjects="#Sign"/><object name="Sign"/></template>
            """);
        Assert.That(shown.Find("Sign")!.IsActive, Is.False);
    }

    [TestCase("")]
    [TestCase("root=\"#Window\"")]
    public void AHiddenStoragePanelHasClosedItsStorage(string root)
    {
        var panel = Show($"""
            <template name="Shown"><object name="Panel"><UIStorageItems {root}/></object><object name="Window"/></template>
            """).Find("Panel")!.Get<UIStorageItems>()!;
        panel.Show(StorageType.Player, null, 0, 0);
        panel.Hide();
        Assert.That(panel.StorageType, Is.EqualTo(StorageType.None), "or the server doesn't open it again");
    }

    [Test]
    public void PanelsThatShareAWindowWakeWithItWhicheverOpensIt()
    {
        var panels = Show("""
            <template name="Shown">
              <object name="Bag"><UICharacterItems root="#Window" hideOnAwake="true"/></object>
              <object name="Sheet"><UIBase root="#Window" hideOnAwake="true"/></object><object name="Window"/>
            </template>
            """).GetAllInChildren<UIBase>();
        Assert.That(panels[0].IsEnabled, Is.False);
        panels[1].Show();
        Assert.That(panels[0].IsEnabled);
        World.DestroyNow(panels[0].CacheRoot);
        Assert.That(panels[0].IsEnabled, "without the window its own object is the root");
    }

    [Test]
    public void AQuestionWithAWindowOfItsOwnClosesOnce()
    {
        var dialog = Show("""
            <template name="Shown">
              <object name="Question"><UIMessageDialog root="#Window" hideOnAwake="true"/></object><object name="Window"/>
            </template>
            """).GetInChildren<UIMessageDialog>()!;
        int closed = 0;
        dialog.onHide.Add(() => closed++);
        dialog.Show("", "");
        dialog.CloseUnless(static () => false);
        for (int i = 0; i < 3; i++)
            Frame();
        Assert.That(closed, Is.EqualTo(1));
    }

    [Test]
    public void APanelBlocksTheControllerOnlyWhileItsRootIsShown()
    {
        var hud = Show("""
            <template name="Shown">
              <UISceneGameplay blockControllerUis="#Panel"/>
              <object name="Panel"><UIBase root="#Window" hideOnAwake="true"/></object><object name="Window"/>
            </template>
            """);
        var panel = hud.Find("Panel")!.Get<UIBase>()!;
        bool Blocks() => hud.Get<UISceneGameplay>()!.IsBlockController();
        Assert.That(Blocks(), Is.False);
        panel.Show();
        Assert.That(Blocks());
        panel.Hide();
        Assert.That(Blocks(), Is.False);
    }

    [Test]
    public void UnsetStoragePanelsAreNotLookedForAmongCampfires()
    {
        var hud = Show("""
            <template name="Shown">
              <UISceneGameplay/>
              <object name="Fire"><UICampfireItems/></object><object name="Storage"><UIStorageItems/></object>
            </template>
            """).Get<UISceneGameplay>()!;
        Assert.That(
            ((UIBase?[])[hud.uiBuildingCampfireItems, hud.uiPlayerStorageItems, hud.uiGuildStorageItems])
                .Select(static panel => panel?.SceneObject.Name),
            Is.EqualTo(new[] { "Fire", "Storage", "Storage" }));
    }

    [Test]
    public void AChestInACampfiresPanelIsNotLit()
    {
        var panel = Show("""
            <template name="Shown"><UICampfireItems turnOffObjects="#Light"/><object name="Light"/></template>
            """);
        panel.Get<UICampfireItems>()!.Show(StorageType.Player, null, 0, 0);
        Frame();
        Assert.That(panel.Find("Light")!.IsActive, Is.False);
    }

    [TestCase("UICharacterCreate inputCharacterName")]
    [TestCase("UISendMail inputReceiverName")]
    [TestCase("UIGuildCreate inputFieldGuildName")]
    [TestCase("UIGuildRoleSetting inputFieldRoleName")]
    [TestCase("UIGuild inputFieldMessage")]
    public void NamesAndMessagesMayBeAsLongAsTheSettingsAllow(string field)
    {
        new SceneObject("Network").Add<LanRpgNetworkManager>();
        Game.maxCharacterNameLength = 20;
        Game.socialSystemSetting = new SocialSystemSetting
        {
            maxGuildNameLength = 20,
            maxGuildRoleNameLength = 20,
            maxGuildMessageLength = 20,
        };
        var panel = Show($"""
            <template name="Shown">
              <{field}="#Field"/><object name="Field"><InputField/><InputFieldWrapper/></object>
            </template>
            """);
        panel.Get<UIGuildRoleSetting>()?.Show(1, "", false, false, 0);
        Assert.That(panel.GetInChildren<InputField>()!.characterLimit, Is.EqualTo(20));
    }

    [Test]
    public void ListenersMaySubscribeUnsubscribeAndRaiseDuringAnEvent()
    {
        var panel = Canvas.Add<UIBase>();
        int heard = 0;
        void Again()
        {
            heard++;
            panel.onHide.Remove(Again);
            if (heard < 3)
            {
                panel.onHide.Add(Again);
                panel.Hide();
            }
        }
        panel.onHide.Add(Again);
        panel.Hide();
        panel.Hide();
        Assert.That(heard, Is.EqualTo(3));
    }

    [Test]
    public void PanelsLeadForwardAndBack()
    {
        UIBase Make(string name) => new SceneObject(name, Canvas).Add<UIBase>();
        var (home, first, second) = (Make("Home"), Make("First"), Make("Second"));
        var history = Canvas.Add<UIHistory>();
        history.firstUI = home;
        string Seen() => string.Join(" ", Canvas.Children.Where(child => child.IsActive).Select(child => child.Name));
        first.Hide();
        second.Hide();
        history.Next(first);
        history.Next(second);
        Assert.That(Seen(), Is.EqualTo("Second"));
        history.Back();
        Assert.That(Seen(), Is.EqualTo("First"));
        history.Next(second);
        history.ClearHistory();
        history.Back();
        Assert.That(Seen(), Is.EqualTo("Home"));
    }

    [Test]
    public void OfPanelsThatShareAPlaceTheLastOneStays()
    {
        var panels = Show("""
            <template name="Shown">
              <object name="Sheet" active="false"><UIBase/><SharedPlace place="Left"/></object>
              <object name="Gear" active="false"><UIBase/><SharedPlace place="Left"/></object>
              <object name="Bag" active="false"><UIBase/><SharedPlace place="Right"/></object>
            </template>
            """);
        foreach (string name in (string[])["Bag", "Sheet", "Gear", "Sheet"])
            panels.Find(name)!.Get<UIBase>()!.Toggle();
        Assert.That(
            panels.Children.Where(static panel => panel.IsActive).Select(static panel => panel.Name),
            Is.EqualTo(new[] { "Sheet", "Bag" }));
    }

    [Test]
    public void PanelsWithRoomStandSideBySideUntilItRunsOut()
    {
        var panels = Show("""
            <template name="Side">
              <RectTransform anchoredPosition="10 0" sizeDelta="100 50"/><UIBase/><SharedPlace room="250"/>
            </template>
            <template name="Shown">
              <use template="Side" name="A" active="false"/>
              <use template="Side" name="B" active="false"/>
              <use template="Side" name="C" active="false"/>
              <use template="Side" name="D" active="false"><RectTransform anchoredPosition="60 0"/></use>
            </template>
            """);
        Assert.That(
            new[] { "B", "A", "C", "A", "D", "C" }.Select(Toggle),
            Is.EqualTo(new[] { "B10", "A118 B10", "A10 C118", "C10", "C10 D118", "D60" }));

        string Toggle(string name)
        {
            panels.Find(name)!.Get<UIBase>()!.Toggle();
            return string.Join(" ",
                from panel in panels.Children
                where panel.IsActive
                select $"{panel.Name}{panel.Get<RectTransform>()!.anchoredPosition.X}");
        }
    }

    /// <summary>Records when it is shown, hidden and activated.</summary>
    public sealed class Listener : UIBase
    {
        public bool opensItself;

        protected override bool SleepsWhileHidden => !opensItself;

        public static string Heard(World world) => string.Join(" ", world.Get<Story>().Events);

        public static void Forget(World world) => world.Get<Story>().Events.Clear();

        public override void Show()
        {
            base.Show();
            Tell("show");
        }

        public override void Hide()
        {
            base.Hide();
            Tell("hide");
        }

        protected override void OnActivated() => Tell("on");

        private void Tell(string text) => World.Get<Story>().Events.Add($"{SceneObject.Name}:{text}");

        private sealed class Story
        {
            public List<string> Events { get; } = [];
        }
    }
}
