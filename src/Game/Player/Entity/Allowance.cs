namespace Vantrel.Game.Player;

/// <summary>Counts requests of one kind, and refuses those beyond a number each second.</summary>
internal struct Allowance(int perSecond)
{
    private double secondEnd;
    private int taken;

    public bool Take(double now)
    {
        if (now >= secondEnd)
            (secondEnd, taken) = (now + 1, 0);
        return ++taken <= perSecond;
    }
}
