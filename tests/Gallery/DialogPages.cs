/*
 * Opens the global dialogs on their own, with no game running, and pictures or checks the message,
 * disconnect, amount and password kinds. OpenDialogs runs after the base class has built the world
 * and puts in the instance that the tests then reach through the UISceneGlobal singleton. Tests
 * that type fetch the dialog's box after showing it, let one frame pass and then work it with
 * Hand.
 */
namespace Vantrel.Gallery;

public class DialogPages : Page
{
    private static UISceneGlobal Dialogs => UISceneGlobal.Singleton!;

    [SetUp]
    public void OpenDialogs() => Show("GlobalDialogs");

    [Test]
    public void Message()
    {
        Dialogs.ShowMessageDialog(
            LanguageManager.GetText(UITextKeys.UI_PARTY_KICK_MEMBER),
            string.Format(LanguageManager.GetText(UITextKeys.UI_PARTY_KICK_MEMBER_DESCRIPTION), "Mirela of the Long Water"),
            showButtonOkay: false, showButtonYes: true, showButtonNo: true, showButtonCancel: true);
        Look();
    }

    [Test]
    public void Translated()
    {
        // The texts are looked up as strings at each call, so the dialog has to be asked for again
        // after the language changes.
        void Ask() => Dialogs.ShowMessageDialog(
            LanguageManager.GetText(UITextKeys.UI_BUY_ITEM), LanguageManager.GetText(UITextKeys.UI_SUCCESS_CASH_SHOP_BUY),
            showButtonOkay: false, showButtonNo: true, showButtonCancel: true);
        Ask();
        Look("Before");
        LanguageManager.ChangeLanguage("GER");
        Ask();
        Look("After");
        var texts = Dialogs.uiMessageDialog!.SceneObject.GetAllInChildren<Text>().Select(text => text.text);
        // Title, message, No and Cancel, in that order: the hidden buttons must add no text of
        // their own.
        Assert.That(texts, Is.EqualTo(new[] { "Kaufen", "Gekauft: Sieh in deine Tasche", "Nein", "Abbrechen" }));
    }

    [Test]
    public void Disconnected()
    {
        Dialogs.ShowDisconnectDialog(new DisconnectInfo(DisconnectReason.Timeout));
        Look();
    }

    [Test]
    public void Amount()
    {
        int amount = 0;
        Dialogs.ShowInputDialog(
            LanguageManager.GetText(UITextKeys.UI_DROP_ITEM), LanguageManager.GetText(UITextKeys.UI_DROP_ITEM_DESCRIPTION),
            (int typed) => amount = typed, 1, 20, 1);
        var box = Dialogs.uiInputDialog!.SceneObject.Find("Box")!;
        Pass(0.02);
        Hand.Click(box.Find("Field")!);
        Hand.Type("5");
        Look();
        Hand.Click(box.Find("Buttons/Confirm")!);
        // Expecting exactly 5 means that typing replaces what the field showed, and that
        // confirming both reports the number and closes the dialog.
        Assert.That((amount, Dialogs.uiInputDialog.IsVisible()), Is.EqualTo((5, false)));
    }

    [Test]
    public void Password()
    {
        Dialogs.ShowPasswordDialog(
            LanguageManager.GetText(UITextKeys.UI_ENTER_BUILDING_PASSWORD),
            LanguageManager.GetText(UITextKeys.UI_ENTER_BUILDING_PASSWORD_DESCRIPTION),
            null, characterLimit: 6);
        var box = Dialogs.uiPasswordDialog!.SceneObject.Find("Box")!;
        Pass(0.02);
        Hand.Click(box.Find("Field")!);
        Hand.Type("a1234567");
        Look();
        // The letter is refused and the limit of six cuts off the 7, so "a1234567" leaves
        // "123456".
        Assert.That(Dialogs.uiPasswordDialog.InputFieldText, Is.EqualTo("123456"));
    }
}
