namespace Vantrel.Game.Core;

/// <summary>What every new character owns, whatever its class adds.</summary>
public sealed class NewCharacterSetting : DataAsset
{
    public int startGold;
    public List<ItemAmount> startItems = [];
}
