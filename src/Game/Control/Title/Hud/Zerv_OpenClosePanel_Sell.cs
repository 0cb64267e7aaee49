namespace Vantrel.Game.Control;

/// <summary>
/// Opens the inventory beside a shop, a storage or the survival panel. It stays open until <see cref="OnOFF"/> is called.
/// </summary>
public sealed class Zerv_OpenClosePanel_Sell : Component
{
    public SceneObject? npc_SellMain;
    public SceneObject? npc_Storage;
    public SceneObject? player_SurvivalPanel;
    public SceneObject? player_Inventory;

    /// <summary>Layouts may set it; nothing reads it.</summary>
    public SceneObject? playe_Equipment;

    private bool onOff;
    private bool? wasOn;

    public void OnOFF() => onOff = !onOff;

    public void OpenPanels() => player_Inventory?.SetActive(true);

    public void ClosePanels() => player_Inventory?.SetActive(false);

    protected override void OnFrame()
    {
        onOff |= npc_SellMain?.ActiveInHierarchy == true || npc_Storage?.ActiveInHierarchy == true
            || player_SurvivalPanel?.ActiveInHierarchy == true;
        player_Inventory?.SetActive(onOff);
        if (!onOff && wasOn != false)
            Log.Detail(this, "False");
        wasOn = onOff;
    }
}
