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

    private void Press(Device device)
    {
        switch (device)
        {
            case Device.Mouse:
                Hand.Press(Middle + new Vector2(taps++ % 3));
                Hand.Release();
                break;
            case Device.Finger:
                Hand.Touch(++taps, Middle + new Vector2(taps % 3 * 9));
                Hand.Lift(taps);
                break;
            default:
                Hand.Tap(device == Device.Gamepad ? KeyCode.GamepadSouth : KeyCode.Return);
                break;
        }
    }

    private void Wait()
    {
        for (int i = 0; i < 16; i++)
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
        public string Thing { get; set; } = "";

        public object? Subject => Thing;
    }
}
