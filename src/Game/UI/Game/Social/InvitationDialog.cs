namespace Vantrel.Game.UI;

/// <summary>A question from another player. It closes when the server would no longer take the answer.</summary>
public abstract class InvitationDialog : OtherPlayerDialog
{
    /// <summary>Seconds. The server's time began earlier, and the answer needs time too.</summary>
    private const double TRAVEL = 1;

    /// <summary>{0}: seconds.</summary>
    public UILocaleKeySetting formatKeyRemainsDuration = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextRemainsDuration;

    private double endsAt;
    private ShownValue<double> shownRest;

    protected override void UpdateData()
    {
        base.UpdateData();
        endsAt = World.RealTime + GameInstance.Singleton.dealingRequestDuration - TRAVEL;
    }

    /// <summary>The time to answer runs on.</summary>
    protected internal override void OnLanguageChange()
    {
        double end = endsAt;
        base.OnLanguageChange();
        endsAt = end;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        double rest = Math.Ceiling(endsAt - World.RealTime);
        if (rest <= 0)
            Hide();
        else if (shownRest.Change(rest))
            uiTextRemainsDuration?.text = formatKeyRemainsDuration.Format(((int)rest).ToText());
    }
}
