namespace Vantrel.Game.UI;

/// <summary>A dialog that may ask about something which can go while it is open. It then closes unanswered.</summary>
public abstract class QuestionDialog : UIBase
{
    private Func<bool>? isMeant;

    public override void Show()
    {
        isMeant = null;
        base.Show();
    }

    /// <summary>To be called after the dialog is shown.</summary>
    /// <param name="isMeant">False once what the question is about has gone or become something else.</param>
    internal void CloseUnless(Func<bool> isMeant) => this.isMeant = isMeant;

    protected override void OnFrame() => CloseIfOver();

    /// <returns>True if an answer comes too late.</returns>
    protected bool CloseIfOver()
    {
        if (isMeant?.Invoke() != false)
            return false;
        Hide();
        return true;
    }
}
