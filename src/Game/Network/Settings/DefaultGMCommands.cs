using System.Globalization;

namespace Vantrel.Game.Network;

/// <summary>
/// Raises levels, points and gold and hands out items. A command that isn't written exactly as it should be does nothing.
/// </summary>
public class DefaultGMCommands : BaseGMCommands
{
    public const string Level = "/level";
    public const string StatPoint = "/statpoint";
    public const string SkillPoint = "/skillpoint";
    public const string Gold = "/gold";
    public const string AddItem = "/add_item";
    public const string GiveGold = "/give_gold";
    public const string GiveItem = "/give_item";

    public override bool IsGMCommand(string chatMessage, out string command)
    {
        command = chatMessage.Split(' ')[0];
        if (command is Level or StatPoint or SkillPoint or Gold or AddItem or GiveGold or GiveItem)
            return true;
        command = "";
        return false;
    }

    public override bool CanUseGMCommand(BasePlayerCharacterEntity? character, string command) =>
        character is { UserLevel: > 0 };

    /// <param name="dataLength">How many words, the command included.</param>
    public virtual bool IsDataLengthValid(string command, int dataLength) => dataLength == command switch
    {
        Level or StatPoint or SkillPoint or Gold => 2,
        AddItem or GiveGold => 3,
        GiveItem => 4,
        _ => -1,
    };

    public override void HandleGMCommand(
        BaseGameNetworkManager manager, BasePlayerCharacterEntity sender, string chatMessage)
    {
        // A second space makes an empty word, and with it one too many.
        string[] data = chatMessage.Split(' ');
        if (!IsDataLengthValid(data[0], data.Length)
            || !short.TryParse(data[^1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out short number))
            return;
        var receiver = sender;
        if (data[0] is GiveGold or GiveItem && !manager.TryGetPlayerCharacterByName(data[1], out receiver))
            return;
        switch (data[0])
        {
            case Level when number > 0:
                receiver.Level = number;
                break;
            case StatPoint when number >= 0:
                receiver.StatPoint = number;
                break;
            case SkillPoint when number >= 0:
                receiver.SkillPoint = number;
                break;
            case Gold when number >= 0:
                receiver.Gold = number;
                break;
            case GiveGold:
                // A negative amount can't take the gold below 0.
                receiver.Gold = Math.Max(0, receiver.Gold.Increase(number));
                break;
            case AddItem or GiveItem
                when number > 0 && GameInstance.Items.TryGetValue(BaseGameData.MakeDataId(data[^2]), out var item):
                receiver.AddOrSetNonEquipItems(CharacterItem.Create(item, 1, Math.Min(number, item.MaxStack)));
                break;
        }
    }
}
