namespace Vantrel.Game.UI;

/// <summary>The gameplay HUD: holds every dialog that gameplay can open, and closes related ones together.</summary>
public partial class UISceneGameplay : BaseUISceneGameplay
{
    // The target plates, one for each kind of entity.
    public UICharacterEntity? uiTargetCharacter;
    public UIBaseGameEntity? uiTargetNpc;
    public UIBaseGameEntity? uiTargetItemDrop;
    public UIDamageableEntity? uiTargetBuilding;
    public UIDamageableEntity? uiTargetHarvestable;
    public UIBaseGameEntity? uiTargetVehicle;

    public UINpcDialog? uiNpcDialog;
    public UIRefineItem? uiRefineItem;
    public UIDismantleItem? uiDismantleItem;
    public UIBulkDismantleItems? uiBulkDismantleItems;
    public UIRepairItem? uiRepairItem;
    public UIEnhanceSocketItem? uiEnhanceSocketItem;
    public UICraftItems? uiBuildingCraftItems;

    // Unset guild and building storage panels fall back to this one.
    public UIStorageItems? uiPlayerStorageItems;
    public UIStorageItems? uiGuildStorageItems;
    public UIStorageItems? uiBuildingStorageItems;
    public UICampfireItems? uiBuildingCampfireItems;
    public UIConstructBuilding? uiConstructBuilding;

    // Unset door, storage and workbench panels fall back to this one.
    public UICurrentBuilding? uiCurrentBuilding;
    public UICurrentBuilding? uiCurrentDoor;
    public UICurrentBuilding? uiCurrentStorage;
    public UICurrentBuilding? uiCurrentWorkbench;

    /// <summary>Shown while the character is warping to another map.</summary>
    public UIBase? uiIsWarping;

    /// <summary>Panels with keys of their own.</summary>
    public List<UIToggleUI> toggleUis = [];

    /// <summary>Objects that don't count as UI under the pointer.</summary>
    public List<SceneObject> ignorePointerOverUIObjects = [];

    /// <summary>While one of them is shown, the controller's input is blocked.</summary>
    public List<UIBase> blockControllerUis = [];

    public ContentEvent onCharacterDead = new();
    public ContentEvent onCharacterRespawn = new();

    /// <summary>The dialogs opened by NPCs, storages and workbenches; they close together.</summary>
    private readonly List<UIBase> npcDialogs = [];

    private BasePlayerCharacterEntity? character;

    /// <summary>Cached per frame, because there are several callers.</summary>
    private (int Frame, bool IsOver) pointerCache;

    // For extensions: raised after the panel was shown or hidden.
    public event Action<BuildingEntity>? onShowConstructBuildingDialog;
    public event Action? onHideConstructBuildingDialog;
    public event Action<BuildingEntity>? onShowCurrentBuildingDialog;
    public event Action? onHideCurrentBuildingDialog;

    public void OnClickRespawn() => BasePlayerCharacterController.OwningCharacter?.CallServerRespawn();

    /// <summary>Ends the game and returns to the home scene.</summary>
    public void OnClickExit() => BaseGameNetworkManager.Singleton.StopHost();

    public override void SetTargetEntity(BaseGameEntity? entity)
    {
        if (entity == null)
        {
            uiTargetCharacter?.Hide();
            uiTargetNpc?.Hide();
            uiTargetItemDrop?.Hide();
            uiTargetBuilding?.Hide();
            uiTargetHarvestable?.Hide();
            uiTargetVehicle?.Hide();
            return;
        }
        // A target that has just died keeps its plate.
        uiTargetCharacter?.hideWhileDead = false;
        Bind(uiTargetCharacter, entity as BaseCharacterEntity);
        Bind(uiTargetNpc, entity as NpcEntity);
        Bind(uiTargetItemDrop, entity as ItemDropEntity);
        Bind(uiTargetBuilding, entity as BuildingEntity);
        Bind(uiTargetHarvestable, entity is HarvestableEntity ? entity as DamageableEntity : null);
        Bind(uiTargetVehicle, entity as VehicleEntity);
    }

    public override void ShowNpcDialog(int npcDialogDataId)
    {
        if (uiNpcDialog == null)
            return;
        if (!GameInstance.NpcDialogs.TryGetValue(npcDialogDataId, out var npcDialog))
        {
            uiNpcDialog.Hide();
            return;
        }
        uiNpcDialog.Data = npcDialog;
        uiNpcDialog.Show();
        Remember(uiNpcDialog);
    }

    public override void ShowConstructBuildingDialog(BuildingEntity? buildingEntity)
    {
        HideConstructBuildingDialog();
        if (buildingEntity == null)
            return;
        uiConstructBuilding?.Show();
        onShowConstructBuildingDialog?.Invoke(buildingEntity);
    }

    public override void HideConstructBuildingDialog()
    {
        Close(uiConstructBuilding);
        onHideConstructBuildingDialog?.Invoke();
    }

    public override void ShowCurrentBuildingDialog(BuildingEntity? buildingEntity)
    {
        HideCurrentBuildingDialog();
        if (buildingEntity == null)
            return;
        var panel = buildingEntity switch
        {
            DoorEntity => uiCurrentDoor,
            StorageEntity => uiCurrentStorage,
            WorkbenchEntity => uiCurrentWorkbench,
            _ => uiCurrentBuilding,
        };
        panel?.Show();
        onShowCurrentBuildingDialog?.Invoke(buildingEntity);
    }

    public override void HideCurrentBuildingDialog()
    {
        Close(uiCurrentDoor);
        Close(uiCurrentStorage);
        Close(uiCurrentWorkbench);
        Close(uiCurrentBuilding);
        onHideCurrentBuildingDialog?.Invoke();
    }

    public override void HideNpcDialog()
    {
        foreach (var dialog in Enumerable.Reverse(npcDialogs).ToArray())
            Close(dialog);
        npcDialogs.Clear();
    }

    public override bool IsShopDialogVisible() => uiNpcDialog is { Data.IsShop: true } && uiNpcDialog.IsVisible();

    public override bool IsRefineItemDialogVisible() => uiRefineItem?.IsVisible() == true;

    public override bool IsDismantleItemDialogVisible() =>
        uiDismantleItem?.IsVisible() == true || uiBulkDismantleItems?.IsVisible() == true;

    public override bool IsRepairItemDialogVisible() => uiRepairItem?.IsVisible() == true;

    public override bool IsEnhanceSocketItemDialogVisible() => uiEnhanceSocketItem?.IsVisible() == true;

    public override bool IsStorageDialogVisible() =>
        uiPlayerStorageItems?.IsVisible() == true || uiGuildStorageItems?.IsVisible() == true
        || uiBuildingStorageItems?.IsVisible() == true || uiBuildingCampfireItems?.IsVisible() == true;

    public override void ShowRefineItemDialog(InventoryType inventoryType, int indexOfData) =>
        Show(uiRefineItem, inventoryType, indexOfData);

    public override void ShowDismantleItemDialog(InventoryType inventoryType, int indexOfData) =>
        Show(uiDismantleItem, inventoryType, indexOfData);

    public override void ShowRepairItemDialog(InventoryType inventoryType, int indexOfData) =>
        Show(uiRepairItem, inventoryType, indexOfData);

    public override void ShowEnhanceSocketItemDialog(InventoryType inventoryType, int indexOfData) =>
        Show(uiEnhanceSocketItem, inventoryType, indexOfData);

    public override void ShowWorkbenchDialog(WorkbenchEntity workbenchEntity)
    {
        if (uiBuildingCraftItems == null)
            return;
        uiBuildingCraftItems.Show(CrafterType.Workbench, workbenchEntity);
        Remember(uiBuildingCraftItems);
    }

    public override void OnControllerSetup(BasePlayerCharacterEntity characterEntity)
    {
        character = characterEntity;
        character.onDead.Add(HideInputDialogs);
        character.onDead.Add(HideNpcDialog);
        character.onDead.Add(onCharacterDead.Invoke);
        character.onRespawn.Add(onCharacterRespawn.Invoke);
        character.onIsWarpingChange += OnIsWarpingChange;
        SubscribeSocialDialogs(character);
        character.onShowNpcDialog += ShowNpcDialog;
        character.onShowNpcRefineItem += OnShowNpcRefineItem;
        character.onShowNpcDismantleItem += OnShowNpcDismantleItem;
        character.onShowNpcRepairItem += OnShowNpcRepairItem;
        character.onShowStorage += OnShowStorage;
    }

    public override void OnControllerDesetup(BasePlayerCharacterEntity characterEntity)
    {
        characterEntity.onDead.Remove(HideInputDialogs);
        characterEntity.onDead.Remove(HideNpcDialog);
        characterEntity.onDead.Remove(onCharacterDead.Invoke);
        characterEntity.onRespawn.Remove(onCharacterRespawn.Invoke);
        characterEntity.onIsWarpingChange -= OnIsWarpingChange;
        UnsubscribeSocialDialogs(characterEntity);
        characterEntity.onShowNpcDialog -= ShowNpcDialog;
        characterEntity.onShowNpcRefineItem -= OnShowNpcRefineItem;
        characterEntity.onShowNpcDismantleItem -= OnShowNpcDismantleItem;
        characterEntity.onShowNpcRepairItem -= OnShowNpcRepairItem;
        characterEntity.onShowStorage -= OnShowStorage;
        character = null;
    }

    public override bool IsPointerOverUIObject()
    {
        if (pointerCache.Frame != World.FrameCount)
            pointerCache = (World.FrameCount, HitTestPointer());
        return pointerCache.IsOver;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        FindSocialDialogs();
        FindUnsetPanels();
        foreach (var panel in blockControllerUis)
            panel.CacheRoot.GetOrAdd<UIBlockController>();
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnCreate");
    }

    /// <summary>Key toggles and combat texts pause while an input field has focus.</summary>
    protected override void OnFrame()
    {
        if (GenericUtils.IsFocusInputField())
            return;
        base.OnFrame();
        foreach (var toggle in toggleUis)
        {
            if (toggle.ui.IsAlive()
                && (World.Input.WentDown(toggle.keyCode) || InputManager.GetButtonDown(toggle.buttonName)))
                toggle.ui.Toggle();
        }
    }

    protected override void OnDestroyed()
    {
        HideInputDialogs();
        if (character != null)
            OnControllerDesetup(character);
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnDestroyed");
    }

    /// <summary>Plates of other kinds keep their entity, and hide themselves once it is no longer selected.</summary>
    private static void Bind<T>(UIBaseGameEntity<T>? ui, T? entity) where T : BaseGameEntity
    {
        if (!ui.IsAlive() || entity == null)
            return;
        ui.Data = entity;
        ui.Show();
    }

    private static void Show(UIBaseOwningCharacterItem? dialog, InventoryType inventoryType, int indexOfData)
    {
        if (dialog == null)
            return;
        dialog.Data = new UIOwningCharacterItemData(inventoryType, indexOfData);
        dialog.Show();
    }

    private static void HideInputDialogs() => UISceneGlobal.Singleton?.HideInputDialogs();

    private void FindUnsetPanels()
    {
        Find(ref uiNpcDialog);
        Find(ref uiRefineItem);
        Find(ref uiDismantleItem);
        Find(ref uiBulkDismantleItems);
        Find(ref uiRepairItem);
        Find(ref uiEnhanceSocketItem);
        Find(ref uiConstructBuilding);
        Find(ref uiCurrentBuilding);
        Find(ref uiBuildingCampfireItems);
        Find(ref uiBuildingCraftItems);
        // A campfire's panel can show any storage, but does so only on a screen without another panel for them.
        uiPlayerStorageItems ??= SceneObject.GetAllInChildren<UIStorageItems>(includeInactive: true)
            .Find(static panel => panel is not UICampfireItems) ?? uiBuildingCampfireItems;
        uiCurrentDoor ??= uiCurrentBuilding;
        uiCurrentStorage ??= uiCurrentBuilding;
        uiCurrentWorkbench ??= uiCurrentBuilding;
        uiGuildStorageItems ??= uiPlayerStorageItems;
        uiBuildingStorageItems ??= uiPlayerStorageItems;

        void Find<T>(ref T? panel) where T : UIBase => panel ??= SceneObject.GetInChildren<T>(includeInactive: true);
    }

    private void Remember(UIBase dialog)
    {
        if (!npcDialogs.Contains(dialog))
            npcDialogs.Add(dialog);
    }

    private void OnShowNpcRefineItem() => ShowService(uiRefineItem);

    private void OnShowNpcDismantleItem() => ShowService(uiDismantleItem);

    private void OnShowNpcRepairItem() => ShowService(uiRepairItem);

    /// <summary>Opens the dialog without an item; the player picks one afterwards.</summary>
    private void ShowService(UIBaseOwningCharacterItem? dialog)
    {
        Show(dialog, InventoryType.NonEquipItems, -1);
        if (dialog != null)
            Remember(dialog);
    }

    private void OnShowStorage(StorageType storageType, uint objectId, short weightLimit, short slotLimit)
    {
        uiPlayerStorageItems?.GiveWay();
        uiGuildStorageItems?.GiveWay();
        uiBuildingStorageItems?.GiveWay();
        uiBuildingCampfireItems?.GiveWay();
        StorageEntity? box = null;
        if (storageType == StorageType.Building
            && !BaseGameNetworkManager.Singleton.TryGetEntityByObjectId(objectId, out box))
            return;
        var panel = storageType switch
        {
            StorageType.Player => uiPlayerStorageItems,
            StorageType.Guild => uiGuildStorageItems,
            StorageType.Building when box is CampFireEntity => uiBuildingCampfireItems,
            StorageType.Building => uiBuildingStorageItems,
            _ => null,
        };
        if (panel == null)
            return;
        panel.Show(storageType, box, weightLimit, slotLimit);
        panel.UpdateData();
        Remember(panel);
    }

    private static void Close(UIBase? panel)
    {
        if (panel?.IsVisible() == true)
            panel.Hide();
    }

    private bool HitTestPointer()
    {
        if (UIDragHandler.DraggingObjects.Count > 0)
            return true;
        foreach (var hit in World.Ui.HitsAt(World.Input.Pointer))
        {
            if (!ignorePointerOverUIObjects.Contains(hit.SceneObject))
                return true;
        }
        return false;
    }

    private void OnIsWarpingChange(bool isWarping)
    {
        if (isWarping)
            uiIsWarping?.Show();
        else
            uiIsWarping?.Hide();
    }
}

/// <summary>A panel that a key or a named button opens and closes.</summary>
public sealed class UIToggleUI
{
    public UIBase? ui;
    public KeyCode keyCode;
    public string buttonName = "";
}
