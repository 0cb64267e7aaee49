namespace Vantrel.Game.Tests.Control;

/// <summary>The small components that scenes and screens may carry.</summary>
public class SceneComponentTests : GameTest
{
    [Test]
    public void TheSellKeeperHoldsTheBagOpenUntilItIsSwitchedOff()
    {
        var lines = new List<LogLine>();
        Log.Written += lines.Add;
        var screen = Make("""
            <Zerv_OpenClosePanel_Sell npc_SellMain="#Shop" player_Inventory="#Bag"/>
            <object name="Shop" active="false"/><object name="Bag"/>
            """);
        var shop = screen.Find("Shop")!;
        Action[] steps =
        [
            () => { },
            () => shop.SetActive(true),
            () => shop.SetActive(false),
            screen.Get<Zerv_OpenClosePanel_Sell>()!.OnOFF,
        ];
        bool[] isOpen = [.. steps.Select(step =>
        {
            step();
            Run(0.3);
            return screen.Find("Bag")!.IsActive;
        })];
        Log.Written -= lines.Add;
        Assert.That(isOpen, Is.EqualTo(new[] { false, true, true, false }));
        Assert.That(lines.Count(line => line.Text == "False"), Is.EqualTo(2), "once for each closing");
    }

    [Test]
    public void ATooltipFollowsItsHolder()
    {
        var holder = new SceneObject("Holder").Add<Zerv_Tooltip_Holder>();
        var tooltip = Make("<Zerv_Tooltip_Setter/>");
        holder.Transform.Position = new Vector3(3, 4, 0);
        Run(0.1);
        Assert.That(tooltip.Transform.Position, Is.EqualTo(holder.Transform.Position));
    }

    [Test]
    public void SoundsPlayAtCreationAndForButtons([Values("Zerv_SoundMaster_UI", "Zerv_Sound_OnButton")] string kind)
    {
        var button = Make($"""
            <{kind} hoverOverButtonSoundFX="#Hover" clickButtonSoundFX="#Click"/><Zerv_PlayAudioOnCreate soundFX="#Born"/>
            <Button/><on event="onClick" target="#" call="ClickButtonSoundFX"/>
            <object name="Hover"><AudioSource playOnCreate="false"/></object>
            <object name="Click"><AudioSource playOnCreate="false"/></object>
            <object name="Born"><AudioSource playOnCreate="false"/></object>
            """, template =>
                template.Children.ToList().ForEach(child => child.Get<AudioSource>()!.clip = new SoundClip { Length = 60 }));
        string Playing() => string.Join(
            ' ', button.Children.Where(child => child.Get<AudioSource>()!.IsPlaying).Select(child => child.Name));
        Run(0.1);
        Assert.That(Playing(), Is.EqualTo("Born"));
        button.Get<Button>()!.onClick.Invoke();
        Assert.That(Playing(), Is.EqualTo("Click Born"));
        button.Get<Zerv_SoundMaster_UI>()!.HoverOverButtonSoundFX();
        Assert.That(Playing(), Is.EqualTo("Hover Click Born"));
    }

    [Test]
    public void OneObjectOutlivesAllLoadsOfItsScene()
    {
        World.ReadContent("""
            <content>
              <scene name="Hall"><object name="Music"><Zerv_KeepOnSceneLoad Zerv_MainInstance="#Music"/></object></scene>
            </content>
            """);
        var kept = Enumerable.Range(0, 3).Select(_ => Load()).ToArray();
        Assert.That(kept, Is.All.SameAs(kept[0]));
        World.Destroy(kept[0].SceneObject);
        Assert.That(Load().SceneObject.IsAlive(), "destroyed on purpose, it comes back with its scene");

        Zerv_KeepOnSceneLoad Load()
        {
            var loading = World.LoadScene("Hall");
            while (World.ActiveScene != loading.Scene)
                World.Frame(0.1);
            Run(0.2);
            return World.FindAll<Zerv_KeepOnSceneLoad>().Single();
        }
    }

    [Test]
    public void AMonsterFindsThePlayerAtItsCreation()
    {
        var player = new SceneObject("Player").Add<BarePlayer>();
        var monster = Make("<MonsterCharacterEntity/><InstantModel/><NavMeshEntityMovement/><Zerv_Enemey_PlayerFinder/>");
        Assert.That(monster.Get<Zerv_Enemey_PlayerFinder>()!.player, Is.SameAs(player.SceneObject));
    }

    private SceneObject Make(string inside, Action<SceneObject>? change = null)
    {
        World.ReadContent($"<content><template name='Made'>{inside}</template></content>");
        change?.Invoke(World.Asset<SceneObject>("Made"));
        return World.Instantiate(World.Asset<SceneObject>("Made"));
    }

    private void Run(double seconds)
    {
        for (; seconds > 0.0001; seconds -= 0.1)
            World.Frame(0.1);
    }
}
