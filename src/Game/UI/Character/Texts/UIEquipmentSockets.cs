using System.Text;

namespace Vantrel.Game.UI;

/// <summary>The sockets of a piece of equipment, and what is in them.</summary>
public class UIEquipmentSockets : UIBaseEquipmentBonus<UIEquipmentSocketsData>
{
    /// <summary>{0}: the socket's number, {1}: the enhancer's title, {2}: what it gives.</summary>
    public UILocaleKeySetting formatKeySocketFilled = UIFormatKeys.UI_FORMAT_EQUIPMENT_SOCKET_FILLED;
    public UILocaleKeySetting formatKeySocketEmpty = UIFormatKeys.UI_FORMAT_EQUIPMENT_SOCKET_EMPTY;

    protected override void UpdateData()
    {
        var lines = new StringBuilder();
        for (int i = 0; i < Data.maxSocket; i++)
        {
            var item = i < Data.sockets?.Count ? GameInstance.Items.GetValueOrDefault(Data.sockets[i]) : null;
            AddLine(lines, item.IsSocketEnhancer()
                ? formatKeySocketFilled.Format(
                    i + 1, item!.Title, GetEquipmentBonusText(((ISocketEnhancerItem)item).SocketEnhanceEffect))
                : formatKeySocketEmpty.Format(i + 1));
        }
        uiTextAllBonus?.SetSceneObjectActive(lines.Length > 0);
        uiTextAllBonus?.text = lines.ToString();
    }
}

/// <param name="sockets">The data ids of what is in them, in their order.</param>
public readonly record struct UIEquipmentSocketsData(IReadOnlyList<int>? sockets, int maxSocket);
