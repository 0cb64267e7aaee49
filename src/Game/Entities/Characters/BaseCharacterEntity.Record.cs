namespace Vantrel.Game.Entities;

// The character's record. What the server writes here reaches the clients, the last three lists only the owner's.
public abstract partial class BaseCharacterEntity
{
    private readonly SyncField<string> id = new("");
    private readonly SyncField<short> level = new();
    private readonly SyncField<int> exp = new();
    private readonly SyncField<int> currentMp = new();
    private readonly SyncField<int> currentStamina = new();
    private readonly SyncField<int> currentFood = new();
    private readonly SyncField<int> currentWater = new();
    private readonly SyncField<byte> equipWeaponSet = new();

    /// <summary>Player characters change its mode so that the owner writes it.</summary>
    protected readonly SyncField<byte> pitch = new() { Reliable = false };

    private readonly SyncList<EquipWeapons> selectableWeaponSets = new();
    private readonly SyncList<CharacterAttribute> attributes = new();
    private readonly SyncList<CharacterSkill> skills = new();
    private readonly SyncListCharacterBuff buffs = new();
    private readonly SyncList<CharacterItem> equipItems = new();
    private readonly SyncListCharacterSkillUsage skillUsages = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncList<CharacterItem> nonEquipItems = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncListCharacterSummon summons = new() { Mode = SyncMode.ServerToOwner };

    public virtual string Id
    {
        get => id.Value;
        set => id.Value = value;
    }

    public abstract int DataId { get; set; }

    public virtual string CharacterName
    {
        get => Title;
        set => Title = value;
    }

    public virtual short Level
    {
        get => level.Value;
        set => level.Value = value;
    }

    public virtual int Exp
    {
        get => exp.Value;
        set => exp.Value = value;
    }

    public virtual int CurrentMp
    {
        get => currentMp.Value;
        set => currentMp.Value = value;
    }

    public virtual int CurrentStamina
    {
        get => currentStamina.Value;
        set => currentStamina.Value = value;
    }

    public virtual int CurrentFood
    {
        get => currentFood.Value;
        set => currentFood.Value = value;
    }

    public virtual int CurrentWater
    {
        get => currentWater.Value;
        set => currentWater.Value = value;
    }

    /// <summary>Degrees, kept in steps of 3.6 of them.</summary>
    public float Pitch
    {
        get => pitch.Value * 0.01f * 360;
        set => pitch.Value = unchecked((byte)(int)(value / 360 * 100));
    }

    public virtual byte EquipWeaponSet
    {
        get => equipWeaponSet.Value;
        set => equipWeaponSet.Value = value;
    }

    public virtual IList<EquipWeapons> SelectableWeaponSets
    {
        get => selectableWeaponSets;
        set => selectableWeaponSets.ReplaceAll(value);
    }

    /// <summary>
    /// Only the server extends the list of sets, or indexes would differ. A client reads empty hands for a missing set.
    /// </summary>
    public virtual EquipWeapons EquipWeapons
    {
        get
        {
            if (!IsClient || IsServer)
                this.FillWeaponSetsIfNeeded(EquipWeaponSet);
            return HeldWeapons;
        }
        set
        {
            this.FillWeaponSetsIfNeeded(EquipWeaponSet);
            SelectableWeaponSets[EquipWeaponSet] = value;
        }
    }

    /// <summary>For change listeners: doesn't extend the list, which may be in the middle of being refilled.</summary>
    private EquipWeapons HeldWeapons =>
        EquipWeaponSet < SelectableWeaponSets.Count ? SelectableWeaponSets[EquipWeaponSet] : new EquipWeapons();

    public virtual IList<CharacterAttribute> Attributes
    {
        get => attributes;
        set => attributes.ReplaceAll(value);
    }

    public virtual IList<CharacterSkill> Skills
    {
        get => skills;
        set => skills.ReplaceAll(value);
    }

    public virtual IList<CharacterSkillUsage> SkillUsages
    {
        get => skillUsages;
        set => skillUsages.ReplaceAll(value);
    }

    public virtual IList<CharacterBuff> Buffs
    {
        get => buffs;
        set => buffs.ReplaceAll(value);
    }

    /// <summary>Takes armour only, and of several pieces for one place the last.</summary>
    public virtual IList<CharacterItem> EquipItems
    {
        get => equipItems;
        set => equipItems.ReplaceAll(value.Where(item => item.NotEmptySlot() && item.GetArmorItem() != null)
            .Reverse()
            .DistinctBy(item => GetEquipPosition(item.GetArmorItem()!.EquipPosition, item.equipSlotIndex))
            .Reverse());
    }

    public virtual IList<CharacterItem> NonEquipItems
    {
        get => nonEquipItems;
        set => nonEquipItems.ReplaceAll(value);
    }

    public virtual IList<CharacterSummon> Summons
    {
        get => summons;
        set => summons.ReplaceAll(value);
    }

    public CharacterDataCache Caches { get; } = new();
}
