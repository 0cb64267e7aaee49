namespace Vantrel.Game.Tests.Control;

public class TitleTests : GameTest
{
    [TestCase(0.3f, ExpectedResult = "")]
    [TestCase(0.2f, ExpectedResult = "low, 1 sound")]
    [TestCase(0.05f, ExpectedResult = "critical, 2 sounds")]
    public string HungerShowsOneWarningAtATime(float food)
    {
        var holder = new SceneObject("Screen");
        var warnings = holder.Add<Zerv_HUD_Warnings>();
        var (low, critical) = (new SceneObject("low"), new SceneObject("critical"));
        var sounds = new[] { low, critical }.Select(_ =>
        {
            var source = new SceneObject("Sound").Add<AudioSource>();
            (source.clip, source.playOnCreate) = (new SoundClip { Length = 60 }, false);
            return source;
        }).ToArray();
        warnings.hunger = new GaugeWarning
        {
            imageGage = holder.Add<Image>(),
            warning_Low = low,
            warning_Crit = critical,
            warning_SFX_Low = sounds[0],
            warning_SFX_Crit = sounds[1],
        };
        warnings.hunger.imageGage.fill = food;
        for (int i = 0; i < 5; i++)
            World.Frame(0.1);
        int heard = sounds.Count(sound => sound.IsPlaying);
        string shown = string.Join(" ", new[] { low, critical }.Where(sign => sign.IsActive).Select(sign => sign.Name));
        return heard == 0 ? shown : $"{shown}, {heard} {(heard == 1 ? "sound" : "sounds")}";
    }

    [Test]
    public void TheNewestCursorAndWarningCountAndTheOthersStay()
    {
        var screens = new[] { new SceneObject("Home"), new SceneObject("Play") };
        var cursors = screens.Select(static screen => screen.Add<Zerv_CursorController>()).ToArray();
        var warnings = screens.Select(static screen => screen.Add<Zerv_HUD_Warning>()).ToArray();
        World.Frame(0.1);
        Assert.That(screens, Has.All.Matches<SceneObject>(static screen => screen.IsAlive()));
        Assert.That((Zerv_CursorController.instance, Zerv_HUD_Warning.instance), Is.EqualTo((cursors[1], warnings[1])));
    }

    [Test]
    public void AWarningSoundsAtOnceAndAgainOnlyWhenItHasEnded()
    {
        var source = new SceneObject("Sound").Add<AudioSource>();
        (source.clip, source.playOnCreate) = (new SoundClip { Length = 1 }, false);
        var gauge = new SceneObject("Gauge").Add<Image>();
        gauge.SceneObject.Add<Zerv_HUD_Warnings>().stam = new GaugeWarning { imageGage = gauge, warning_SFX_Low = source };
        bool IsHeardAfter(float fill, double seconds)
        {
            gauge.fill = fill;
            for (; seconds > 0.01; seconds -= 0.1)
                World.Frame(0.1);
            return source.IsPlaying;
        }
        Assert.That(
            (IsHeardAfter(0.2f, 0.7), IsHeardAfter(1, 0.6)),
            Is.EqualTo((true, false)),
            "the sound doesn't restart in each frame");
        Assert.That(IsHeardAfter(0.2f, 1.6), Is.True, "it repeats");
        Assert.That(
            (IsHeardAfter(1, 0.1), IsHeardAfter(0.2f, 0.1), IsHeardAfter(1, 0.6)),
            Is.EqualTo((true, true, true)),
            "entering the warning range restarts it");
    }

    /// <summary>The player is sorted behind every sprite that covers it, and in front of the rest.</summary>
    [Test]
    public void The2DPlayerIsDrawnBehindWhatItStandsBehind()
    {
        Game.dimensionType = DimensionType.Dimension2D;
        var player = new SceneObject("Player");
        var drawn = player.Add<SpriteRenderer>();
        var zone = new SceneObject("Zone", player);
        zone.Add<Body2D>().isKinematic = true;
        zone.Add<CircleCollider2D>().isTrigger = true;
        zone.Add<ObjectSorter_Player>();
        var trees = new[] { 0.1f, 0.4f }.Select(depth =>
        {
            var tree = new SceneObject("Tree") { Tag = "Obstacle", Transform = { Position = new Vector3(0, -depth, 0) } };
            tree.Add<SpriteRenderer>();
            tree.Add<CircleCollider2D>();
            return tree.Add<ObjectSorter>();
        }).ToArray();
        var orders = new List<int>();
        for (int gone = 0; gone <= 2; gone++)
        {
            for (int i = 0; i < 5; i++)
                World.Frame(0.05);
            orders.Add(drawn.sortingOrder);
            if (gone < 2)
                trees[gone].Transform.Position += new Vector3(50, 0, 0);
        }
        Assert.That(orders, Is.EqualTo(new[] { 9, 39, 200 }));
        Assert.That(trees[0].SceneObject.Get<SpriteRenderer>()!.color.A, Is.EqualTo(1));
    }

    [Test]
    public void WhatHidesTwoPlayersStaysFadedUntilBothHaveGone()
    {
        Game.dimensionType = DimensionType.Dimension2D;
        var tree = new SceneObject("Tree") { Tag = "Obstacle" };
        var drawn = tree.Add<SpriteRenderer>();
        tree.Add<CircleCollider2D>();
        tree.Add<ObjectSorter>();
        var zones = new[] { "Ann", "Bob" }.Select(static name =>
        {
            var zone = new SceneObject(name);
            zone.Add<Body2D>().isKinematic = true;
            zone.Add<CircleCollider2D>().isTrigger = true;
            return zone.Add<ObjectSorter_Player>();
        }).ToArray();
        float OpacityAfter(Action change)
        {
            change();
            for (int i = 0; i < 5; i++)
                World.Frame(0.05);
            return drawn.color.A;
        }
        Assert.That(OpacityAfter(static () => { }), Is.EqualTo(0.5f));
        Assert.That(OpacityAfter(() => zones[0].Transform.Position = new Vector3(50, 0, 0)), Is.EqualTo(0.5f));
        Assert.That(OpacityAfter(() => World.Destroy(zones[1].SceneObject)), Is.EqualTo(1), "he left the game there");
    }

    /// <summary>A button on a gamepad counts until the keyboard is touched again.</summary>
    [Test]
    public void HintsFollowTheDeviceInUse()
    {
        var hints = new SceneObject("Hints").Add<Zerv_Manager_InputFeedback_MainMenu>();
        (hints.gamepad_GamplayFeedback, hints.keyboard_GamplayFeedback) = (new SceneObject("Pad"), new SceneObject("Keys"));
        World.Input.Next.HasGamepad = true;
        var shown = new List<bool>();
        foreach (var key in (KeyCode[])[KeyCode.A, KeyCode.GamepadNorth, KeyCode.None, KeyCode.Mouse0])
        {
            if (key != KeyCode.None)
            {
                World.Input.Next.WentDown.Add(key);
                World.Input.Next.WentUp.Add(key);
            }
            World.Frame(0.02);
            shown.Add(hints.gamepad_GamplayFeedback.IsActive);
        }
        Assert.That(shown, Is.EqualTo(new[] { false, true, true, false }));
    }
}
