namespace Vantrel.Game.Tests.UI;

/// <summary>Small components that a layout may carry.</summary>
public class LayoutHelperTests : UITest
{
    [Test]
    public void AKeyTogglesAWholeGroup()
    {
        var shown = Show("""
            <template name="Shown">
              <UIToggler ui="#Group" keyCode="G"/>
              <object name="Group" active="false"><UIGroup subSet="#Bag #Gear"/></object>
              <object name="Bag" active="false"><UIBase/></object>
              <object name="Gear"><UIBase/></object>
              <object name="Chat"><InputField/></object>
            </template>
            """);
        Hand.Tap(KeyCode.G);
        Assert.That(shown.Children.Select(child => child.IsActive), Is.All.True);
        var chat = shown.Find("Chat")!.Get<InputField>()!;
        chat.BeginEdit();
        Hand.Tap(KeyCode.G);
        Assert.That(shown.Children.Select(child => child.IsActive), Is.All.True, "it only writes a letter");
        chat.EndEdit();
        Hand.Tap(KeyCode.G);
        Assert.That(shown.Children.SkipLast(1).Select(child => child.IsActive), Is.All.False);
    }

    [Test]
    public void AButtonChangesTheLanguageOfADescription()
    {
        var shown = Show("""
            <Language name="English" languageKey="ENG"/><Language name="German" languageKey="GER"/>
            <JunkItem name="Rope" description="Long."><descriptions><item key="GER" value="Lang."/></descriptions></JunkItem>
            <template name="Shown">
              <LanguageManager languageList="English German"/>
              <Button/><OnClickChangeLanguage languageKey="GER"/><on event="onClick" target="#" call="OnClick"/>
              <Text/><TextWrapper/><TextSetterByGameDataDescription gameData="Rope" textWrapper="#"/>
            </template>
            """);
        Assert.That(shown.Get<Text>()!.text, Is.EqualTo("Long."));
        shown.Get<Button>()!.onClick.Invoke();
        Frame();
        Assert.That(shown.Get<Text>()!.text, Is.EqualTo("Lang."));
    }

    [TestCase(typeof(TextWrapper), "<Text/><TextWrapper/><TextWrapperRegister/>")]
    [TestCase(typeof(InputFieldWrapper), "<InputField/><InputFieldWrapper/><InputFieldWrapperRegister/>")]
    [TestCase(typeof(DropdownWrapper), "<DropDown/><DropdownWrapper/><DropdownWrapperRegister/>")]
    public void ARegisteredWrapperIsCollectedWhileItLives(Type type, string components)
    {
        var collected = ComponentCollector.Get(type);
        var shown = Show($"<template name='Shown'>{components}</template>");
        Assert.That(collected.Single().SceneObject, Is.SameAs(shown));
        World.Destroy(shown);
        Frame();
        Assert.That(collected, Is.Empty);
    }

    [TestCase(true, ExpectedResult = "Inflict 25% damage")]
    [TestCase(false, ExpectedResult = "Inflict 25% as Flame damage")]
    public string AnInflictionNamesAllButTheDefaultElement(bool isDefault)
    {
        var line = Show("""
            <DamageElement name="Flame" title="Flame"/>
            <template name="Shown"><Text/><TextWrapper/><UIDamageElementInfliction uiTextInfliction="#"/></template>
            """).Get<UIDamageElementInfliction>()!;
        line.Data = new(isDefault ? Game.DefaultDamageElement : World.Asset<DamageElement>("Flame"), 0.25f);
        return line.uiTextInfliction!.text;
    }
}
