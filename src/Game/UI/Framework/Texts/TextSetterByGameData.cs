namespace Vantrel.Game.UI;

/// <summary>Shows the title or description of one game data asset, such as the item on a shop's sign.</summary>
public abstract class TextSetterByGameData : LocaleBoundText
{
    public BaseGameData gameData = null!;
    public TextWrapper? textWrapper;

    protected override bool HasTarget => textWrapper.IsAlive();
}

public sealed class TextSetterByGameDataTitle : TextSetterByGameData
{
    protected override void Write() => textWrapper!.text = gameData.Title;
}

public sealed class TextSetterByGameDataDescription : TextSetterByGameData
{
    protected override void Write() => textWrapper!.text = gameData.Description;
}
