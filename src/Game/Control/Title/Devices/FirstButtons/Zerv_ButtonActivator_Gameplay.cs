namespace Vantrel.Game.Control;

/// <summary>
/// Selects the first button for gamepad navigation in the menu bar and the gameplay windows, from their events.
/// </summary>
public sealed class Zerv_ButtonActivator_Gameplay : Component
{
    public SceneObject? firstButton_menu_MainInterface;
    public SceneObject? firstButton_menu_UIItemDialog;
    public SceneObject? firstButton_menu_SystemMenu;
    public SceneObject? firstButton_menu_HotkeyAssigner;
    public SceneObject? firstButton_menu_Talents;
    public SceneObject? firstButton_menu_Inventory;
    public SceneObject? firstButton_menu_NPCDialog;
    public SceneObject? firstButton_menu_NPCQuestDialog;
    public SceneObject? firstButton_menu_NPCSell;
    public SceneObject? firstButton_menu_Refine;
    public SceneObject? firstButton_menu_Dismantle;
    public SceneObject? firstButton_menu_EnhanceSocketItem;
    public SceneObject? firstButton_menu_RepairItem;
    public SceneObject? firstButton_menu_Questlog;
    public SceneObject? firstButton_menu_Storage;

    public void SetFirstButton_menuMainInterface() => World.Ui.SelectFirst(firstButton_menu_MainInterface);

    public void SetFirstButton_menu_UIItemDialog() => World.Ui.SelectFirst(firstButton_menu_UIItemDialog);

    public void SetFirstButton_menu_SystemMenu() => World.Ui.SelectFirst(firstButton_menu_SystemMenu);

    public void SetFirstButton_menu_HotkeyAssigner() => World.Ui.SelectFirst(firstButton_menu_HotkeyAssigner);

    public void SetFirstButton_menu_Talents() => World.Ui.SelectFirst(firstButton_menu_Talents);

    public void SetFirstButton_menu_Inventory() => World.Ui.SelectFirst(firstButton_menu_Inventory);

    public void SetFirstButton_menu_NPCDialog() => World.Ui.SelectFirst(firstButton_menu_NPCDialog);

    public void SetFirstButton_menu_NPCQuestDialog() => World.Ui.SelectFirst(firstButton_menu_NPCQuestDialog);

    public void SetFirstButton_menu_NPCSell() => World.Ui.SelectFirst(firstButton_menu_NPCSell);

    public void SetFirstButton_menu_Refine() => World.Ui.SelectFirst(firstButton_menu_Refine);

    public void SetFirstButton_menu_Dismantle() => World.Ui.SelectFirst(firstButton_menu_Dismantle);

    public void SetFirstButton_menu_EnhanceSocketItem() => World.Ui.SelectFirst(firstButton_menu_EnhanceSocketItem);

    public void SetFirstButton_menu_RepairItem() => World.Ui.SelectFirst(firstButton_menu_RepairItem);

    public void SetFirstButton_menu_Questlog() => World.Ui.SelectFirst(firstButton_menu_Questlog);

    public void SetFirstButton_menu_Storage() => World.Ui.SelectFirst(firstButton_menu_Storage);
}
