namespace Vantrel.Engine.Tests.Widgets;

/// <summary>Two quick presses in one place: the second one must not hit what the first one has brought there.</summary>
public class SecondClickTests : WidgetTest
{
    private static readonly Vector2 Middle = new(200, 150);

    private string pressed = "";
    private int taps;

    [SetUp]
    public void Forget() => pressed = "";

    [Test]
    public void WhatComesUnderARestingPointerWaits([Values] Device device)
    {
        ShowPair();
        Get<Button>("Front").onClick.Add(() => Find("Front").SetActive(false));
        Press(device);
        Press(device);
        Assert.That(pressed, Is.EqualTo("Front "));
        Wait();
        Press(device);
        Assert.That(pressed, Is.EqualTo("Front Back "));
    }

    /// <summary>Also where nothing changes, and on a slow machine.</summary>
    [Test]
    public void ThePauseCountsFromTheFirstPress(
        [Values] Device device, [Values(0.02, 0.1)] double frame, [Values] bool costs)
    {
        ShowPair();
        Get<Button>("Front").onClick.Add(() =>
        {
            if (costs)
                World.Ui.RefuseSecondPress();
            else
                Find("Front").SetActive(false);
        });
        double start = World.RealTime;
        foreach (double press in (double[])[0, 0.25, 0.4])
        {
            while (World.RealTime - start < press - frame / 2)
                World.Frame(frame);
            Press(device, new Hand(World, () => World.Frame(frame)));
        }
        Assert.That(pressed, Is.EqualTo(costs ? "Front Front " : "Front Back "));
    }

    /// <summary>An invitation opens over the button just before the player presses it again.</summary>
    [Test]
    public void WhatComesUpByItselfRightAfterAPressWaitsFromItsAppearance()
    {
        ShowPair();
        Find("Front").SetActive(false);
        Wait();
        Press(Device.Mouse);
        Run(0.2);
        Find("Front").SetActive(true);
        Run(0.16);
        Press(Device.Mouse);
        Assert.That(pressed, Is.EqualTo("Back "));
    }

    /// <summary>The button goes down 0.1 s after a click has closed the window there, for half a second.</summary>
    [TestCase(KeyCode.Mouse0, ExpectedResult = "held from 0.3 s")]
    [TestCase(KeyCode.Mouse1, ExpectedResult = "down held from 0.1 s up")]
    public string ARefusedPressCostsTheClickAndNotTheHold(KeyCode button)
    {
        ShowPair();
        Find("Back").SetActive(false);
        Get<Button>("Front").onClick.Add(() => Find("Front").SetActive(false));
        double start = World.RealTime;
        Press(Device.Mouse);
        Run(0.06);
        string seen = "";
        World.Input.Next.WentDown.Add(button);
        for (int i = 0; i < 30; i++)
        {
            if (i == 25)
                World.Input.Next.WentUp.Add(button);
            Frame();
            if (World.Input.WentDown(button))
                seen += "down ";
            if (World.Input.IsHeld(button) && !seen.Contains("held"))
                seen += $"held from {World.RealTime - start:0.0} s";
            if (World.Input.WentUp(button))
                seen += " up";
        }
        return seen;
    }

    /// <summary>The hold belongs to the world, where it began.</summary>
    [Test]
    public void ARefusedPressThatSlidesOntoAControlLeavesItAlone([Values(Device.Mouse, Device.Finger)] Device device)
    {
        Show("""
            <object name="Slider">
              <RectTransform anchoredPosition="120 0" sizeDelta="100 20"/><Image pointerTarget="true"/><Slider/>
            </object>
            <object name="Window"><RectTransform sizeDelta="100 100"/><Image pointerTarget="true"/><Button/></object>
            """);
        Get<Button>("Window").onClick.Add(() => Find("Window").SetActive(false));
        Press(device);
        if (device == Device.Mouse)
        {
            Hand.Press(Middle);
            Hand.MoveTo(Find("Slider"));
        }
        else
        {
            Hand.Touch(50, Middle);
            Hand.Touch(50, Hand.MiddleOf(Find("Slider")));
        }
        Wait();
        Assert.That((Find("Window").IsActive, Get<Slider>("Slider").value), Is.EqualTo((false, 0)));
    }

    /// <summary>The list loses its first row while the button is down.</summary>
    [TestCase(null, 0, ExpectedResult = "B", Description = "rows that don't say what they act on")]
    [TestCase(null, 20, ExpectedResult = "", Description = "the pointer has moved onto the other row")]
    [TestCase("hat", 0, ExpectedResult = "")]
    public string AClickGoesToTheRowThatHasMovedUnderThePointer(string? thing, float move)
    {
        Show("""
            <object name="Rows"><use template="Row" name="A"/><use template="Row" name="B"/></object>
            """,
            """<template name="Row"><RectTransform sizeDelta="100 60"/><Image pointerTarget="true"/><Button/></template>""");
        foreach (string row in (string[])["A", "B"])
        {
            Find($"Rows/{row}").Add<Shelf>().Thing = thing == null ? null : thing + row;
            Get<Button>($"Rows/{row}").onClick.Add(() => pressed += row);
        }
        Find("Rows/B").SetActive(false);
        Hand.Press(Middle);
        Find("Rows/B").SetActive(true);
        Find("Rows/A").SetActive(false);
        Hand.MoveTo(Middle + new Vector2(move, 0));
        Hand.Release();
        return pressed;
    }

    /// <summary>On a slow machine, both presses are older than they look.</summary>
    [TestCase(KeyCode.GamepadSouth)]
    [TestCase(KeyCode.Return)]
    public void ASlowFrameIsNoPause(KeyCode key)
    {
        ShowPair();
        Get<Button>("Front").onClick.Add(() => Find("Front").SetActive(false));
        Hand.Tap(key);
        World.Input.Next.WentDown.Add(key);
        World.Frame(0.35);
        Assert.That(pressed, Is.EqualTo("Front "));
    }

    [Test]
    public void WhatAppearsByItselfWaits([Values(Device.Mouse, Device.Finger, Device.Gamepad)] Device device)
    {
        ShowPair();
        Find("Back").SetActive(false);
        Find("Front").SetActive(false);
        Press(device);
        Find("Back").SetActive(true);
        Frame();
        Press(device);
        Assert.That(pressed, Is.Empty);
        Wait();
        Press(device);
        Assert.That(pressed, Is.EqualTo("Back "));
    }

    [Test]
    public void WhatAKeyHasOpenedSinceTheLastTapTakesTheNextOne()
    {
        ShowPair();
        Find("Front").SetActive(false);
        Press(Device.Finger);
        Hand.Tap(KeyCode.I);
        Find("Front").SetActive(true);
        Wait();
        Press(Device.Finger);
        Assert.That(pressed, Is.EqualTo("Back Front "));
    }

    /// <summary>Whoever buys several or raises a value isn't slowed.</summary>
    [Test]
    public void OnlyAnotherSubjectWaits([Values] bool isOther, [Values] Device device)
    {
        ShowPair();
        var shelf = Find("Front").Add<Shelf>();
        shelf.Thing = "hat 0";
        Frame();
        Wait();
        int sold = 0;
        Get<Button>("Front").onClick.Add(() => shelf.Thing = isOther ? $"hat {++sold}" : new string("hat 0"));
        for (int i = 0; i < 5; i++)
            Press(device);
        Assert.That(pressed.Split(' ', StringSplitOptions.RemoveEmptyEntries), Has.Length.EqualTo(isOther ? 1 : 5));
    }

    [Test]
    public void WhereThePlayerMovesNothingWaits()
    {
        Show("""
            <object name="List">
              <RectTransform sizeDelta="100 100"/><Image pointerTarget="true"/><Mask/><ScrollView content="#List/Rows"/>
              <object name="Rows">
                <RectTransform sizeDelta="100 400"/>
                <use template="Row" name="A"><RectTransform anchoredPosition="0 170"/></use>
                <use template="Row" name="B"><RectTransform anchoredPosition="0 110"/></use>
              </object>
            </object>
            """,
            """<template name="Row"><RectTransform sizeDelta="100 60"/><Image pointerTarget="true"/><Button/></template>""");
        foreach (string row in (string[])["A", "B"])
            Get<Button>($"List/Rows/{row}").onClick.Add(() => pressed += row);
        Find("List").SetActive(false);
        Hand.MoveTo(Middle);
        Find("List").SetActive(true);
        Frame();
        Hand.Click(Find("List/Rows/A"));
        Assert.That(pressed, Is.EqualTo("A"), "onto a control");
        World.Input.Next.Wheel = -1;
        Frame();
        Hand.Press(World.Input.Pointer);
        Hand.Release();
        Assert.That(pressed, Is.EqualTo("AB"), "or a control under the pointer");
    }

    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true, Description = "whoever closes a window by key wants the world at once")]
    [TestCase(false, true, ExpectedResult = true, Description = "nor does a fighter's click go to what only passes by")]
    public bool TheWorldBehindAWindowGetsThePress(bool isClosedByClick, bool isNew = false)
    {
        ShowPair();
        Find("Back").SetActive(false);
        Find("Front").SetActive(!isNew);
        Hand.MoveTo(Middle);
        Wait();
        Find("Front").SetActive(true);
        Frame();
        if (isClosedByClick)
        {
            Get<Button>("Front").onClick.Add(() => Find("Front").SetActive(false));
            Press(Device.Mouse);
        }
        else
            Find("Front").SetActive(false);
        Frame();
        Hand.Press(Middle);
        return World.Input.WentDown(KeyCode.Mouse0);
    }

    [TestCase("Dialog", ExpectedResult = true)]
    [TestCase("Dialog/Button", ExpectedResult = false)]
    [TestCase("Other", ExpectedResult = false)]
    [TestCase("", ExpectedResult = false)]
    public bool TypingGoesOnAfterAClickOnTheDialogsBackground(string place)
    {
        Show("""
            <object name="Dialog">
              <RectTransform sizeDelta="200 100"/><Image pointerTarget="true"/>
              <object name="Field">
                <RectTransform anchoredPosition="-70 0" sizeDelta="40 40"/><Image pointerTarget="true"/>
                <InputField editsWhenShown="true"/>
              </object>
              <object name="Button">
                <RectTransform anchoredPosition="70 0" sizeDelta="40 40"/><Image pointerTarget="true"/><Button/>
              </object>
            </object>
            <object name="Other">
              <RectTransform anchoredPosition="0 100" sizeDelta="40 40"/><Image pointerTarget="true"/>
            </object>
            """);
        Hand.Press(place.Length > 0 ? Hand.MiddleOf(Find(place)) : new Vector2(5, 5));
        Hand.Release();
        return Get<InputField>("Dialog/Field").IsEdited;
    }

    private void ShowPair()
    {
        Show("""<use template="Window" name="Back"/><use template="Window" name="Front"/>""", """
            <template name="Window">
              <RectTransform sizeDelta="100 100"/><Image pointerTarget="true"/><NavigationGroup/><Button isDefault="true"/>
            </template>
            """);
        foreach (string window in (string[])["Back", "Front"])
            Get<Button>(window).onClick.Add(() => pressed += window + " ");
        // The gamepad's focus comes with its first use.
        Hand.Tap(KeyCode.GamepadLeft);
        Wait();
    }

    private void Press(Device device) => Press(device, Hand);

    private void Press(Device device, Hand hand)
    {
        switch (device)
        {
            case Device.Mouse:
                hand.Press(Middle + new Vector2(taps++ % 3));
                hand.Release();
                break;
            case Device.Finger:
                hand.Touch(++taps, Middle + new Vector2(taps % 3 * 9));
                hand.Lift(taps);
                break;
            default:
                hand.Tap(device == Device.Gamepad ? KeyCode.GamepadSouth : KeyCode.Return);
                break;
        }
    }

    private void Wait() => Run(0.32);

    private void Run(double seconds)
    {
        for (double end = World.RealTime + seconds - 0.01; World.RealTime < end;)
            Frame();
    }

    public enum Device
    {
        Mouse,
        Finger,
        Gamepad,
        Return,
    }

    public sealed class Shelf : Component, ISubjectHolder
    {
        public string? Thing { get; set; } = "";

        public object? Subject => Thing;
    }
}
