namespace Vantrel.Game.Control;

/// <summary>Four buttons of a gamepad use a hotkey each, or choose what it holds while the modifier is held.</summary>
public sealed class Zerv_Master_HotkeyController : Component
{
    public int playerId;

    /// <summary>For extensions; the buttons know their own.</summary>
    public UICharacterHotkey? uICharacterHotkey;

    public Button? btn_Hotkey1;
    public Button? btn_Hotkey2;
    public Button? btn_Hotkey3;
    public Button? btn_Hotkey4;
    public Button? btn_AssignHotkey1;
    public Button? btn_AssignHotkey2;
    public Button? btn_AssignHotkey3;
    public Button? btn_AssignHotkey4;

    public void UseHotkey01() => btn_Hotkey1?.onClick.Invoke();

    public void UseHotkey02() => btn_Hotkey2?.onClick.Invoke();

    public void UseHotkey03() => btn_Hotkey3?.onClick.Invoke();

    public void UseHotkey04() => btn_Hotkey4?.onClick.Invoke();

    public void AssignHotkey1() => btn_AssignHotkey1?.onClick.Invoke();

    public void AssignHotkey2() => btn_AssignHotkey2?.onClick.Invoke();

    public void AssignHotkey3() => btn_AssignHotkey3?.onClick.Invoke();

    public void AssignHotkey4() => btn_AssignHotkey4?.onClick.Invoke();

    protected override void OnFrame()
    {
        var player = World.Input.Player(playerId);
        if (player.IsHeld("HotkeyModifier"))
        {
            if (player.WentDown("AssignHotkey1"))
                AssignHotkey1();
            if (player.WentDown("AssignHotkey2"))
                AssignHotkey2();
            if (player.WentDown("AssignHotkey3"))
                AssignHotkey3();
            if (player.WentDown("AssignHotkey4"))
                AssignHotkey4();
            return;
        }
        if (player.WentDown("UseHotkey1"))
            UseHotkey01();
        if (player.WentDown("UseHotkey2"))
            UseHotkey02();
        if (player.WentDown("UseHotkey3"))
            UseHotkey03();
        if (player.WentDown("UseHotkey4"))
            UseHotkey04();
    }
}
