namespace Vantrel.Game.Control;

/// <summary>Four buttons of a gamepad use a hotkey each, or choose what it holds while the modifier is held.</summary>
public sealed class Zerv_Master_HotkeyController : Component
{
    private static readonly string[] UseActions = ["UseHotkey1", "UseHotkey2", "UseHotkey3", "UseHotkey4"];
    private static readonly string[] AssignActions = ["AssignHotkey1", "AssignHotkey2", "AssignHotkey3", "AssignHotkey4"];

    public int playerId;

    // Four each, in the order of the actions.
    public List<Button> btn_Hotkeys = [];
    public List<Button> btn_AssignHotkeys = [];

    public void UseHotkey01() => Click(btn_Hotkeys, 0);

    public void UseHotkey02() => Click(btn_Hotkeys, 1);

    public void UseHotkey03() => Click(btn_Hotkeys, 2);

    public void UseHotkey04() => Click(btn_Hotkeys, 3);

    public void AssignHotkey1() => Click(btn_AssignHotkeys, 0);

    public void AssignHotkey2() => Click(btn_AssignHotkeys, 1);

    public void AssignHotkey3() => Click(btn_AssignHotkeys, 2);

    public void AssignHotkey4() => Click(btn_AssignHotkeys, 3);

    protected override void OnFrame()
    {
        var player = World.Input.Player(playerId);
        var (actions, buttons) =
            player.IsHeld("HotkeyModifier") ? (AssignActions, btn_AssignHotkeys) : (UseActions, btn_Hotkeys);
        for (int i = 0; i < actions.Length; i++)
        {
            if (player.WentDown(actions[i]))
                Click(buttons, i);
        }
    }

    private static void Click(List<Button> buttons, int index) => buttons.ElementAtOrDefault(index)?.onClick.Invoke();
}
