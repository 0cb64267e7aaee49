namespace Vantrel.Game.UI;

/// <summary>
/// The gameplay HUD, as controllers, items and dialogs use it. This base class queues and spawns the combat texts.
/// </summary>
public abstract class BaseUISceneGameplay : Component
{
    /// <summary>Real seconds between two numbers of one entity.</summary>
    private const double COMBAT_TEXT_DELAY = 0.1;

    /// <summary>The parent of the combat texts.</summary>
    public Transform? combatTextTransform;
    public UICombatText? uiCombatTextMiss;
    public UICombatText? uiCombatTextNormalDamage;
    public UICombatText? uiCombatTextCriticalDamage;
    public UICombatText? uiCombatTextBlockedDamage;
    public UICombatText? uiCombatTextHpRecovery;
    public UICombatText? uiCombatTextMpRecovery;
    public UICombatText? uiCombatTextStaminaRecovery;
    public UICombatText? uiCombatTextFoodRecovery;
    public UICombatText? uiCombatTextWaterRecovery;

    /// <summary>When set, it replaces the normal and the critical number over the player's own character.</summary>
    public UICombatText? uiCombatTextDamageTaken;

    private readonly Dictionary<DamageableEntity, WaitingTexts> spawningCombatTexts = [];

    /// <summary>Null outside gameplay.</summary>
    public static BaseUISceneGameplay? Singleton => World.Current.Singleton<BaseUISceneGameplay>();

    /// <summary>True while an open dialog blocks the controller's input.</summary>
    public virtual bool IsBlockController()
    {
        var dialogs = UISceneGlobal.Singleton;
        return IsOpen(dialogs?.uiMessageDialog) || IsOpen(dialogs?.uiInputDialog) || IsOpen(dialogs?.uiPasswordDialog)
            || UIBlockController.IsAnyActive;
    }

    /// <summary>True when the pointer's input belongs to the UI, not to the world behind it.</summary>
    public virtual bool IsPointerOverUIObject() => false;

    /// <summary>Called every frame; null clears the target.</summary>
    public abstract void SetTargetEntity(BaseGameEntity? entity);

    /// <summary>Opens the menu of actions for another player.</summary>
    public abstract void SetActivePlayerCharacter(BasePlayerCharacterEntity playerCharacter);

    /// <summary>An unknown id, such as 0, closes the dialog.</summary>
    public abstract void ShowNpcDialog(int npcDialogDataId);

    public abstract void ShowConstructBuildingDialog(BuildingEntity? buildingEntity);

    public abstract void HideConstructBuildingDialog();

    public abstract void ShowCurrentBuildingDialog(BuildingEntity? buildingEntity);

    public abstract void HideCurrentBuildingDialog();

    /// <summary>Closes all dialogs opened by NPCs, storages and workbenches.</summary>
    public abstract void HideNpcDialog();

    public abstract bool IsShopDialogVisible();

    public abstract bool IsRefineItemDialogVisible();

    public abstract bool IsDismantleItemDialogVisible();

    public abstract bool IsRepairItemDialogVisible();

    public abstract bool IsEnhanceSocketItemDialogVisible();

    public abstract bool IsStorageDialogVisible();

    /// <summary>True while the trade window is open and the player's offer isn't locked yet.</summary>
    public abstract bool IsDealingDialogVisibleWithDealingState();

    public abstract void ShowRefineItemDialog(InventoryType inventoryType, int indexOfData);

    public abstract void ShowDismantleItemDialog(InventoryType inventoryType, int indexOfData);

    public abstract void ShowRepairItemDialog(InventoryType inventoryType, int indexOfData);

    public abstract void ShowEnhanceSocketItemDialog(InventoryType inventoryType, int indexOfData);

    public abstract void ShowWorkbenchDialog(WorkbenchEntity workbenchEntity);

    /// <summary>Called right after the controller has created the HUD for its character.</summary>
    public abstract void OnControllerSetup(BasePlayerCharacterEntity characterEntity);

    /// <summary>Calling it is optional: the HUD unsubscribes from its character when it is destroyed.</summary>
    public abstract void OnControllerDesetup(BasePlayerCharacterEntity characterEntity);

    /// <summary>Queues a combat text if the entity is within the combat text distance of the player.</summary>
    public void PrepareCombatText(DamageableEntity damageableEntity, CombatAmountType combatAmountType, int amount)
    {
        if (BasePlayerCharacterController.OwningCharacter is not { } player
            || Vector3.Distance(player.Transform.Position, damageableEntity.Transform.Position)
                > GameInstance.Singleton.combatTextDistance)
            return;
        if (!spawningCombatTexts.TryGetValue(damageableEntity, out var waiting))
            spawningCombatTexts.Add(damageableEntity, waiting = new WaitingTexts());
        waiting.Texts.Enqueue((combatAmountType, amount));
    }

    public void SpawnCombatText(Transform followingTransform, CombatAmountType combatAmountType, int amount) =>
        SpawnCombatText(
            followingTransform,
            combatAmountType switch
            {
                CombatAmountType.Miss => uiCombatTextMiss,
                CombatAmountType.NormalDamage => uiCombatTextNormalDamage,
                CombatAmountType.CriticalDamage => uiCombatTextCriticalDamage,
                CombatAmountType.BlockedDamage => uiCombatTextBlockedDamage,
                CombatAmountType.HpRecovery => uiCombatTextHpRecovery,
                CombatAmountType.MpRecovery => uiCombatTextMpRecovery,
                CombatAmountType.StaminaRecovery => uiCombatTextStaminaRecovery,
                CombatAmountType.FoodRecovery => uiCombatTextFoodRecovery,
                CombatAmountType.WaterRecovery => uiCombatTextWaterRecovery,
                _ => null,
            },
            amount);

    public void SpawnCombatText(Transform followingTransform, UICombatText? template, int amount)
    {
        if (!combatTextTransform.IsAlive() || template == null)
            return;
        var text = World.Instantiate(template, combatTextTransform.SceneObject);
        text.Transform.LocalScale = Vector3.One;
        text.CacheObjectFollower?.TargetObject = followingTransform;
        text.Amount = amount;
    }

    protected override void OnCreate() => World.ClaimSingleton(this, replace: true);

    protected override void OnFrame()
    {
        double now = World.RealTime;
        foreach (var (entity, waiting) in spawningCombatTexts)
        {
            if (!entity.IsAlive())
            {
                // A dictionary allows removal during enumeration.
                spawningCombatTexts.Remove(entity);
                continue;
            }
            if (waiting.Texts.Count == 0)
                continue;
            waiting.LastTime ??= now;
            if (now - waiting.LastTime < COMBAT_TEXT_DELAY)
                continue;
            waiting.LastTime = now;
            var (type, amount) = waiting.Texts.Dequeue();
            if (type is CombatAmountType.NormalDamage or CombatAmountType.CriticalDamage
                && uiCombatTextDamageTaken != null && entity == BasePlayerCharacterController.OwningCharacter)
                SpawnCombatText(entity.CombatTextTransform, uiCombatTextDamageTaken, amount);
            else
                SpawnCombatText(entity.CombatTextTransform, type, amount);
        }
    }

    private static bool IsOpen(UIBase? dialog) => dialog.IsAlive() && dialog.IsVisible();

    private sealed class WaitingTexts
    {
        public Queue<(CombatAmountType Type, int Amount)> Texts { get; } = [];

        /// <summary>When the last text was spawned, or the first one was queued.</summary>
        public double? LastTime { get; set; }
    }
}
