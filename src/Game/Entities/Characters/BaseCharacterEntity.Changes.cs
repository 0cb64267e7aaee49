namespace Vantrel.Game.Entities;

// Change events for the UI, models and stat cache. Field changes are raised at once; of each list only a frame's last
// change is raised, at the start of the next frame, when the stats are recalculated.
public abstract partial class BaseCharacterEntity
{
    public event Action<string>? onIdChange;
    public event Action<string>? onCharacterNameChange;
    public event Action<short>? onLevelChange;
    public event Action<int>? onExpChange;
    public event Action<int>? onCurrentHpChange;
    public event Action<int>? onCurrentMpChange;
    public event Action<int>? onCurrentFoodChange;
    public event Action<int>? onCurrentWaterChange;
    public event Action<byte>? onEquipWeaponSetChange;
    public event Action<byte>? onPitchChange;
    public event Action<uint>? onTargetEntityIdChange;
    public event Action<SyncListOperation, int>? onSelectableWeaponSetsOperation;
    public event Action<SyncListOperation, int>? onAttributesOperation;
    public event Action<SyncListOperation, int>? onSkillsOperation;
    public event Action<SyncListOperation, int>? onSkillUsagesOperation;
    public event Action<SyncListOperation, int>? onBuffsOperation;
    public event Action<SyncListOperation, int>? onEquipItemsOperation;
    public event Action<SyncListOperation, int>? onNonEquipItemsOperation;
    public event Action<SyncListOperation, int>? onSummonsOperation;

    private ListChange? weaponSetsChange;
    private ListChange? attributesChange;
    private ListChange? skillsChange;
    private ListChange? buffsChange;
    private ListChange? equipItemsChange;
    private ListChange? nonEquipItemsChange;
    private ListChange? summonsChange;

    /// <summary>The stats will be recalculated at the start of the next frame.</summary>
    public bool IsRecaching { get; private set; } = true;

    public void ForceMakeCaches()
    {
        IsRecaching = true;
        MakeCaches();
    }

    public void MakeCaches()
    {
        if (!IsRecaching)
            return;
        // Before the listeners: what they change counts for the next frame.
        IsRecaching = false;
        this.MarkToMakeCaches();
        RaiseChange(ref weaponSetsChange, onSelectableWeaponSetsOperation);
        RaiseChange(ref attributesChange, onAttributesOperation);
        RaiseChange(ref skillsChange, onSkillsOperation);
        RaiseChange(ref buffsChange, onBuffsOperation);
        RaiseChange(ref equipItemsChange, onEquipItemsOperation);
        RaiseChange(ref nonEquipItemsChange, onNonEquipItemsOperation);
        RaiseChange(ref summonsChange, onSummonsOperation);
    }

    protected virtual void OnIdChange(bool isInitial, string id) => onIdChange?.Invoke(id);

    protected virtual void OnCharacterNameChange(bool isInitial, string characterName) =>
        onCharacterNameChange?.Invoke(characterName);

    protected virtual void OnLevelChange(bool isInitial, short level)
    {
        IsRecaching = true;
        onLevelChange?.Invoke(level);
    }

    protected virtual void OnExpChange(bool isInitial, int exp) => onExpChange?.Invoke(exp);

    protected virtual void OnCurrentHpChange(bool isInitial, int currentHp)
    {
        hasLived |= currentHp > 0;
        onCurrentHpChange?.Invoke(currentHp);
    }

    protected virtual void OnCurrentMpChange(bool isInitial, int currentMp) => onCurrentMpChange?.Invoke(currentMp);

    protected virtual void OnCurrentFoodChange(bool isInitial, int currentFood) => onCurrentFoodChange?.Invoke(currentFood);

    protected virtual void OnCurrentWaterChange(bool isInitial, int currentWater) =>
        onCurrentWaterChange?.Invoke(currentWater);

    protected virtual void OnEquipWeaponSetChange(bool isInitial, byte equipWeaponSet)
    {
        IsRecaching = true;
        SetEquipWeaponsModels();
        onEquipWeaponSetChange?.Invoke(equipWeaponSet);
    }

    protected virtual void OnPitchChange(bool isInitial, byte pitch) => onPitchChange?.Invoke(pitch);

    protected virtual void OnTargetEntityIdChange(bool isInitial, uint targetEntityId) =>
        onTargetEntityIdChange?.Invoke(targetEntityId);

    protected virtual void OnSelectableWeaponSetsOperation(SyncListOperation operation, int index)
    {
        SetEquipWeaponsModels();
        QueueChange(ref weaponSetsChange, operation, index);
    }

    protected virtual void OnAttributesOperation(SyncListOperation operation, int index) =>
        QueueChange(ref attributesChange, operation, index);

    protected virtual void OnSkillsOperation(SyncListOperation operation, int index) =>
        QueueChange(ref skillsChange, operation, index);

    /// <summary>Raised at once, so that a cool-down shows; the skill it belongs to counts as changed too.</summary>
    protected virtual void OnSkillUsagesOperation(SyncListOperation operation, int index)
    {
        onSkillUsagesOperation?.Invoke(operation, index);
        if (operation is not
            (SyncListOperation.Add or SyncListOperation.Insert or SyncListOperation.Set or SyncListOperation.Dirty))
            return;
        int skillIndex = this.IndexOfSkill(SkillUsages[index].dataId);
        if (skillIndex >= 0)
            QueueChange(ref skillsChange, operation, skillIndex);
    }

    protected virtual void OnBuffsOperation(SyncListOperation operation, int index)
    {
        CharacterModel?.SetBuffs(Buffs);
        QueueChange(ref buffsChange, operation, index);
    }

    protected virtual void OnEquipItemsOperation(SyncListOperation operation, int index)
    {
        SetEquipItemsModels();
        QueueChange(ref equipItemsChange, operation, index);
    }

    protected virtual void OnNonEquipItemsOperation(SyncListOperation operation, int index) =>
        QueueChange(ref nonEquipItemsChange, operation, index);

    protected virtual void OnSummonsOperation(SyncListOperation operation, int index)
    {
        // Clients are sent only the time and take the rest from the creature. It goes when its master dies, and a guest may
        // leave and save then.
        if (operation == SyncListOperation.Set)
            Summons[index].OnFrame(0);
        QueueChange(ref summonsChange, operation, index);
    }

    /// <summary>Once: a placed monster that comes back is set up again, but not created again.</summary>
    private void ListenToRecord()
    {
        id.Changed += OnIdChange;
        syncTitle.Changed += OnCharacterNameChange;
        level.Changed += OnLevelChange;
        exp.Changed += OnExpChange;
        currentHp.Changed += OnCurrentHpChange;
        currentMp.Changed += OnCurrentMpChange;
        currentStamina.Changed += CatchBreath;
        currentFood.Changed += OnCurrentFoodChange;
        currentWater.Changed += OnCurrentWaterChange;
        equipWeaponSet.Changed += OnEquipWeaponSetChange;
        pitch.Changed += OnPitchChange;
        targetEntityId.Changed += OnTargetEntityIdChange;
        selectableWeaponSets.Changed += OnSelectableWeaponSetsOperation;
        attributes.Changed += OnAttributesOperation;
        skills.Changed += OnSkillsOperation;
        skillUsages.Changed += OnSkillUsagesOperation;
        buffs.Changed += OnBuffsOperation;
        equipItems.Changed += OnEquipItemsOperation;
        nonEquipItems.Changed += OnNonEquipItemsOperation;
        summons.Changed += OnSummonsOperation;
    }

    private void QueueChange(ref ListChange? change, SyncListOperation operation, int index)
    {
        change = new ListChange(operation, index);
        IsRecaching = true;
    }

    private static void RaiseChange(ref ListChange? change, Action<SyncListOperation, int>? listeners)
    {
        if (change is not { } pending)
            return;
        change = null;
        listeners?.Invoke(pending.Operation, pending.Index);
    }

    private readonly record struct ListChange(SyncListOperation Operation, int Index);
}
