namespace Vantrel.Game.Core;

/// <summary>Something that fits into a bag.</summary>
public abstract class BaseItem : BaseGameData
{
    public short maxStack = 1;
}

public sealed class JunkItem : BaseItem;
