namespace Vantrel.Game.Tests.UI;

public class DialogTests : UITest
{
    private readonly List<string> warnings = [];
    private UISceneGlobal dialogs = null!;

    private UIInputDialog Input => dialogs.uiInputDialog!;

    [SetUp]
    public void OpenDialogs()
    {
        Log.Written += Collect;
        dialogs = Show("""
            <template name="Shown">
              <UISceneGlobal uiMessageDialog="#Message" uiInputDialog="#Input"/>
              <object name="Message" active="false">
                <UIMessageDialog uiTextDescription="#Message/Text"
                  buttonOkay="#Message/Okay" buttonYes="#Message/Yes" buttonNo="#Message/No"/>
                <object name="Text"><Text/><TextWrapper/></object>
                <object name="Okay"><Button/></object>
                <object name="Yes"><Button isDefault="true"/></object>
                <object name="No"><Button/></object>
              </object>
              <object name="Input" active="false">
                <UIInputDialog uiInputField="#Input/Field" buttonConfirm="#Input/Confirm"/>
                <object name="Field"><InputField/><InputFieldWrapper/></object>
                <object name="Confirm"><Button/></object>
              </object>
            </template>
            """).Get<UISceneGlobal>()!;
    }

    [TearDown]
    public void StopCollecting() => Log.Written -= Collect;

    [Test]
    public void AnAnswerIsGivenOnceHoweverOftenTheDialogOpened()
    {
        int yes = 0;
        for (int i = 0; i < 3; i++)
            dialogs.ShowMessageDialog("", "", showButtonOkay: false, showButtonYes: true, onClickYes: () => yes++);
        var dialog = dialogs.uiMessageDialog!;
        Assert.That((dialog.ShowButtonOkay, dialog.ShowButtonYes), Is.EqualTo((false, true)));
        dialog.buttonYes!.onClick.Invoke();
        Assert.That((yes, dialog.IsVisible()), Is.EqualTo((1, false)));
    }

    [Test]
    public void ReturnAnswersNoOnlyWhereTheQuestionBeginsWithIt()
    {
        var dialog = dialogs.uiMessageDialog!;
        foreach (bool beginsWithNo in (bool[])[false, true, true, false, true, false])
        {
            dialog.Show("", "", showButtonYes: true, showButtonNo: true, beginsWithNo: beginsWithNo);
            Assert.That(
                (dialog.buttonNo!.isDefault, dialog.buttonYes!.isDefault), Is.EqualTo((beginsWithNo, !beginsWithNo)));
            dialog.Hide();
        }
    }

    /// <param name="isInput">A question with a field, or with Yes and No.</param>
    [Test]
    public void AQuestionClosesUnansweredWithItsSubject([Values] bool isInput, [Values] bool isAnsweredAtOnce)
    {
        int answers = 0;
        bool isThere = true;
        QuestionDialog dialog = isInput ? Input : dialogs.uiMessageDialog!;
        if (isInput)
            Input.Show("", "", (string _) => answers++);
        else
            dialogs.uiMessageDialog!.Show("", "", showButtonYes: true, onClickYes: () => answers++);
        dialog.CloseUnless(() => isThere);
        Frame();
        Assert.That(dialog.IsVisible());
        isThere = false;
        if (!isAnsweredAtOnce)
            Frame();
        else if (isInput)
            Input.OnClickConfirm();
        else
            dialogs.uiMessageDialog!.OnClickYes();
        Assert.That((dialog.IsVisible(), answers), Is.EqualTo((false, 0)));
        dialog.Show();
        Frame();
        Assert.That(dialog.IsVisible(), "the next question has a subject of its own");
    }

    [TestCase(1, 10, "25", "10", 10)]
    [TestCase(1, 10, "0", "0", null, Description = "none")]
    [TestCase(1, 10, "-3", "-3", null, Description = "none")]
    [TestCase(1, 10, "", "", null, true)]
    [TestCase(20, 10, "5", "5", 5, Description = "only the upper bound counts")]
    [TestCase(null, null, "99999999999", "99999999999", null, true, Description = "no number of 32 bits")]
    public void AnAmountStaysBetweenItsBounds(
        int? min, int? max, string typed, string shown, int? answer, bool staysOpen = false)
    {
        int? given = null;
        dialogs.ShowInputDialog("", "", (int amount) => given = amount, min, max, 3);
        Input.InputFieldText = typed;
        Assert.That(Input.InputFieldText, Is.EqualTo(shown));
        Input.OnClickConfirm();
        Assert.That((given, Input.IsVisible()), Is.EqualTo((answer, staysOpen)));
        Assert.That(warnings, Has.Count.EqualTo(min > max ? 1 : 0));
    }

    [Test]
    public void AQuestionReplacesTheOneThatIsOpen()
    {
        string answer = "";
        dialogs.ShowInputDialog("", "", (float amount) => answer = $"{amount}", 0.5f, 2, 1.5f);
        Assert.That(Input.InputFieldText, Is.EqualTo("1.5"));
        dialogs.ShowPasswordDialog("", "", text => answer = text, characterLimit: 6);
        Input.InputFieldText = "123456";
        Assert.That((Input.uiInputField!.contentType, Input.uiInputField.characterLimit), Is.EqualTo((ContentType.Pin, 6)));
        Input.OnClickConfirm();
        Assert.That(answer, Is.EqualTo("123456"));
    }

    [TestCase(DisconnectReason.ConnectionFailed, ExpectedResult = "Cannot connect to the server")]
    [TestCase(DisconnectReason.Timeout, ExpectedResult = "Connection timeout")]
    [TestCase(DisconnectReason.HostUnreachable, ExpectedResult = "Host unreachable")]
    [TestCase(DisconnectReason.RemoteClosed, ExpectedResult = "Server has been closed")]
    [TestCase(DisconnectReason.Dropped, ExpectedResult = "You have been kicked from server")]
    [TestCase(DisconnectReason.Rejected, ExpectedResult = "Connection rejected by server")]
    [TestCase(DisconnectReason.InvalidProtocol, ExpectedResult = "Invalid protocol")]
    [TestCase(DisconnectReason.UnknownAddress, ExpectedResult = "There is no such address")]
    [TestCase((DisconnectReason)99, ExpectedResult = "Unknow")]
    public string ADisconnectShowsItsReason(DisconnectReason reason)
    {
        dialogs.ShowDisconnectDialog(new DisconnectInfo(reason));
        return dialogs.uiMessageDialog!.uiTextDescription!.text;
    }

    private void Collect(LogLine line)
    {
        if (line.Kind == LogKind.Warning)
            warnings.Add(line.Text);
    }
}
