namespace Vantrel.Game.Character;

/// <summary>
/// One item stack of a character or a storage. Its owner is sent all fields, other clients only the visible ones. The
/// item's definition decides which fields are serialized, so a record can't be read without it. What the sender's own game
/// has lost is sent with every field, which all can read.
/// </summary>
public partial class CharacterItem : ElementSerializable
{
    // Flags in the first byte of the wire format.
    private const byte FOR_OWNER = 1;
    private const byte HAS_ALL_FIELDS = 2;

    /// <summary>The shared empty slot. Never modify it or deserialize into it.</summary>
    public static readonly CharacterItem Empty = new();

    /// <summary>The record's unique id, kept when it is moved. Not sent for other players' items.</summary>
    public string id = "";
    public int dataId;
    public short level;
    public short amount;

    /// <summary>Which of several slots of the same position it is equipped in, such as the second ring.</summary>
    public byte equipSlotIndex;
    public float durability;

    /// <summary>A pet's experience while it isn't summoned.</summary>
    public int exp;

    /// <summary>In seconds; locked while above 0.</summary>
    public float lockRemainsDuration;

    /// <summary>Loaded into a weapon.</summary>
    public short ammo;

    private Definition<BaseItem> definition;
    private List<int>? sockets;

    /// <summary>The data ids of the enhancers, 0 for an empty socket.</summary>
    public List<int> Sockets
    {
        get => sockets ??= [];
        internal set => sockets = value;
    }

    /// <summary>Equipment starts with full durability and its definition's lock duration.</summary>
    public static CharacterItem Create(int dataId, short level = 1, short amount = 1)
    {
        var item = new CharacterItem { id = GenericUtils.GetUniqueId(), dataId = dataId, level = level, amount = amount };
        if (item.GetEquipmentItem() is { } equipment)
            (item.durability, item.lockRemainsDuration) = (equipment.MaxDurability, equipment.LockDuration);
        return item;
    }

    public static CharacterItem Create(BaseItem item, short level = 1, short amount = 1) =>
        Create(item.DataId, level, amount);

    public static CharacterItem CreateEmptySlot() => Create(0, 1, 0);

    public CharacterItem Clone(bool generateNewId = false) => new()
    {
        id = generateNewId ? GenericUtils.GetUniqueId() : id,
        dataId = dataId,
        level = level,
        amount = amount,
        equipSlotIndex = equipSlotIndex,
        durability = durability,
        exp = exp,
        lockRemainsDuration = lockRemainsDuration,
        ammo = ammo,
        sockets = sockets is { Count: > 0 } ? [.. sockets] : null,
    };

    /// <summary>Null for an empty slot or an unknown item.</summary>
    public BaseItem? GetItem() => definition.Get(dataId, static () => GameInstance.Items);

    // The definition as one kind of item. One class can implement several kinds, so the cast alone isn't enough.
    public IUsableItem? GetUsableItem() => GetItem() is IUsableItem item && item.IsUsable() ? item : null;

    public IEquipmentItem? GetEquipmentItem() => GetItem() is IEquipmentItem item && item.IsEquipment() ? item : null;

    public IDefendEquipmentItem? GetDefendItem() =>
        GetItem() is IDefendEquipmentItem item && item.IsDefendEquipment() ? item : null;

    public IArmorItem? GetArmorItem() => GetItem() is IArmorItem item && item.IsArmor() ? item : null;

    public IWeaponItem? GetWeaponItem() => GetItem() is IWeaponItem item && item.IsWeapon() ? item : null;

    public IShieldItem? GetShieldItem() => GetItem() is IShieldItem item && item.IsShield() ? item : null;

    public IPotionItem? GetPotionItem() => GetItem() is IPotionItem item && item.IsPotion() ? item : null;

    public IAmmoItem? GetAmmoItem() => GetItem() is IAmmoItem item && item.IsAmmo() ? item : null;

    public IBuildingItem? GetBuildingItem() => GetItem() is IBuildingItem item && item.IsBuilding() ? item : null;

    public IPetItem? GetPetItem() => GetItem() is IPetItem item && item.IsPet() ? item : null;

    public ISocketEnhancerItem? GetSocketEnhancerItem() =>
        GetItem() is ISocketEnhancerItem item && item.IsSocketEnhancer() ? item : null;

    public IMountItem? GetMountItem() => GetItem() is IMountItem item && item.IsMount() ? item : null;

    public ISkillItem? GetSkillItem() => GetItem() is ISkillItem item && item.IsSkill() ? item : null;

    public short GetMaxStack() => GetItem()?.MaxStack ?? 0;

    public bool IsFull() => amount == GetMaxStack();

    public float GetMaxDurability() => GetEquipmentItem()?.MaxDurability ?? 0;

    public bool IsBroken() => GetMaxDurability() > 0 && durability <= 0;

    public bool IsLock() => lockRemainsDuration > 0;

    public void Lock(float duration) => lockRemainsDuration = duration;

    public bool IsAmmoEmpty() => GetWeaponItem() is { AmmoCapacity: > 0 } && ammo == 0;

    /// <summary>Also true for items without a magazine.</summary>
    public bool IsAmmoFull() => GetWeaponItem() is not { AmmoCapacity: > 0 } weapon || ammo >= weapon.AmmoCapacity;

    /// <summary>0 for everything but pets, and for a pet that has reached the last level.</summary>
    public int GetNextLevelExp() => GetPetItem() == null ? 0 : CharacterDataExtension.GetNextLevelExp(level);

    public float GetEquipmentStatsRate() => GameInstance.Singleton.GameplayRule.GetEquipmentStatsRate(this);

    /// <summary>Worn-down armour protects less.</summary>
    public (DamageElement? Element, float Amount) GetArmorAmount() =>
        GetDefendItem() is { } item ? item.GetArmorAmount(level, GetEquipmentStatsRate()) : default;

    public (DamageElement? Element, MinMaxFloat Amount) GetDamageAmount(ICharacterData? character) =>
        GetWeaponItem() is { } item ? item.GetDamageAmount(level, GetEquipmentStatsRate(), character) : default;

    public void OnFrame(float deltaTime) => lockRemainsDuration -= deltaTime;

    /// <summary>Unlike buffs and summons, items never run out.</summary>
    public bool ShouldRemove() => false;

    /// <summary>The text form for external storage: each data id followed by a semicolon.</summary>
    public string WriteSockets() => RecordForms.WriteNumbers(Sockets);

    public List<int> ReadSockets(string text) => RecordForms.ReadNumbers(Sockets, text);

    /// <summary>Omits the owner-only fields when <paramref name="isOwnerClient"/> is false.</summary>
    public virtual void Serialize(ByteWriter writer, bool isOwnerClient)
    {
        var item = GetItem();
        bool hasAllFields = item == null && dataId != 0;
        var (isEquipment, isWeapon, isPet) = hasAllFields ? (true, true, true) : GetWireKind(item);
        writer.Byte((byte)((isOwnerClient ? FOR_OWNER : 0) | (hasAllFields ? HAS_ALL_FIELDS : 0)));
        if (isOwnerClient)
            writer.Text(id);
        writer.PackedInt(dataId);
        writer.PackedInt(level);
        writer.PackedInt(amount);
        writer.Byte(equipSlotIndex);
        if (isOwnerClient)
            writer.Single(lockRemainsDuration);
        if (isOwnerClient && isEquipment)
        {
            writer.Single(durability);
            writer.PackedInt(exp);
        }
        if (isWeapon)
            writer.PackedInt(ammo);
        if (isEquipment)
        {
            writer.SmallCount(Sockets.Count);
            foreach (int enhancer in Sockets)
                writer.PackedInt(enhancer);
        }
        if (isOwnerClient && isPet)
            writer.PackedInt(exp);
    }

    public virtual void Serialize(ByteWriter writer, SyncElement? element) => Serialize(writer, element?.IsForOwner ?? true);

    public virtual void Serialize(ByteWriter writer) => Serialize(writer, isOwnerClient: true);

    /// <summary>Fields that weren't sent keep their values.</summary>
    public virtual void Deserialize(ByteReader reader, SyncElement? element) => Read(reader, GameInstance.Items);

    public virtual void Deserialize(ByteReader reader) => Deserialize(reader, null);

    internal void Read(ByteReader reader, OrderedDictionary<int, BaseItem> definitions)
    {
        byte flags = reader.Byte();
        bool isForOwner = (flags & FOR_OWNER) != 0;
        if (isForOwner)
            id = reader.Text();
        dataId = reader.PackedInt<int>();
        level = reader.PackedInt<short>();
        amount = reader.PackedInt<short>();
        equipSlotIndex = reader.Byte();
        if (isForOwner)
            lockRemainsDuration = reader.Single();
        var item = definition.Find(dataId, definitions);
        bool hasAllFields = (flags & HAS_ALL_FIELDS) != 0;
        if (item == null && dataId != 0 && !hasAllFields)
            throw new UnknownContentException(dataId);
        var (isEquipment, isWeapon, isPet) = hasAllFields ? (true, true, true) : GetWireKind(item);
        if (isForOwner && isEquipment)
        {
            durability = reader.Single();
            exp = reader.PackedInt<int>();
        }
        else if (isEquipment)
        {
            // How worn it is, only the owner is told. At 0 it would count as broken.
            durability = GetMaxDurability();
        }
        if (isWeapon)
            ammo = reader.PackedInt<short>();
        if (isEquipment)
        {
            Sockets.Clear();
            for (int count = reader.Checked(reader.Byte()); count > 0; count--)
                Sockets.Add(reader.PackedInt<int>());
        }
        if (isForOwner && isPet)
            exp = reader.PackedInt<int>();
    }

    /// <summary>
    /// Decides which fields are serialized. The item type is checked first, as a fast path for most items.
    /// </summary>
    private (bool IsEquipment, bool IsWeapon, bool IsPet) GetWireKind(BaseItem? item) =>
        item?.ItemType is ItemType.Armor or ItemType.Shield or ItemType.Weapon or ItemType.Pet
            ? (GetEquipmentItem() != null, GetWeaponItem() != null, GetPetItem() != null)
            : default;
}
