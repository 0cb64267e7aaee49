namespace Vantrel.Game.Control;

/// <summary>Four buttons of a gamepad use a hotkey each, or choose what it holds while the modifier is held.</summary>
public sealed class Zerv_Master_HotkeyController : Component
{
    public int playerId;
    public List<Button> btn_Hotkeys = [];
    public List<Button> btn_AssignHotkeys = [];

    protected override void OnFrame()
    {
        var player = World.Input.Player(playerId);
        bool isAssigning = player.IsHeld("HotkeyModifier");
        var buttons = isAssigning ? btn_AssignHotkeys : btn_Hotkeys;
        for (int i = 0; i < buttons.Count; i++)
        {
            if (player.WentDown($"{(isAssigning ? "AssignHotkey" : "UseHotkey")}{i + 1}"))
                buttons[i].onClick.Invoke();
        }
    }
}
