using System.Collections.ObjectModel;

namespace Vantrel.Game.Character;

/// <summary>A character as a plain record, without an entity in the world.</summary>
public class CharacterData : ICharacterData
{
    private int dataId;
    private int entityId;
    private short level;
    private byte equipWeaponSet;
    private ObservedList<EquipWeapons>? selectableWeaponSets;
    private ObservedList<CharacterAttribute>? attributes;
    private ObservedList<CharacterSkill>? skills;
    private List<CharacterSkillUsage>? skillUsages;
    private ObservedList<CharacterBuff>? buffs;
    private ObservedList<CharacterItem>? equipItems;
    private ObservedList<CharacterItem>? nonEquipItems;
    private ObservedList<CharacterSummon>? summons;
    private CharacterDataCache? caches;

    public virtual string Id { get; set; } = "";

    public virtual int DataId
    {
        get => dataId;
        set
        {
            dataId = value;
            MarkCaches();
        }
    }

    public virtual int EntityId
    {
        get => entityId;
        set
        {
            entityId = value;
            MarkCaches();
        }
    }

    public virtual string CharacterName { get; set; } = "";

    public virtual string Title
    {
        get => CharacterName;
        set => CharacterName = value;
    }

    public virtual short Level
    {
        get => level;
        set
        {
            level = value;
            MarkCaches();
        }
    }

    public virtual int Exp { get; set; }
    public virtual int CurrentHp { get; set; }
    public virtual int CurrentMp { get; set; }
    public virtual int CurrentStamina { get; set; }
    public virtual int CurrentFood { get; set; }
    public virtual int CurrentWater { get; set; }

    public virtual byte EquipWeaponSet
    {
        get => equipWeaponSet;
        set
        {
            equipWeaponSet = value;
            MarkCaches();
        }
    }

    public virtual IList<EquipWeapons> SelectableWeaponSets
    {
        get => selectableWeaponSets ??= new(this);
        set => (selectableWeaponSets ??= new(this)).Replace(value);
    }

    public virtual EquipWeapons EquipWeapons
    {
        get
        {
            this.FillWeaponSetsIfNeeded(EquipWeaponSet);
            return SelectableWeaponSets[EquipWeaponSet];
        }
        set
        {
            this.FillWeaponSetsIfNeeded(EquipWeaponSet);
            SelectableWeaponSets[EquipWeaponSet] = value;
        }
    }

    public virtual IList<CharacterAttribute> Attributes
    {
        get => attributes ??= new(this);
        set => (attributes ??= new(this)).Replace(value);
    }

    public virtual IList<CharacterSkill> Skills
    {
        get => skills ??= new(this);
        set => (skills ??= new(this)).Replace(value);
    }

    public virtual IList<CharacterSkillUsage> SkillUsages
    {
        get => skillUsages ??= [];
        set => SkillUsages.ReplaceAll(value);
    }

    public virtual IList<CharacterBuff> Buffs
    {
        get => buffs ??= new(this);
        set => (buffs ??= new(this)).Replace(value);
    }

    public virtual IList<CharacterItem> EquipItems
    {
        get => equipItems ??= new(this);
        set => (equipItems ??= new(this)).Replace(value);
    }

    public virtual IList<CharacterItem> NonEquipItems
    {
        get => nonEquipItems ??= new(this);
        set => (nonEquipItems ??= new(this)).Replace(value);
    }

    public virtual IList<CharacterSummon> Summons
    {
        get => summons ??= new(this);
        set => (summons ??= new(this)).Replace(value);
    }

    public CharacterDataCache Caches => caches ??= new();

    private void MarkCaches() => caches?.MarkToMakeCaches();

    /// <summary>A list that invalidates the character's stat cache on every change.</summary>
    private sealed class ObservedList<T>(CharacterData character) : Collection<T>
    {
        /// <summary>Replaces the contents with the given records, which may be this list itself.</summary>
        public void Replace(IList<T> records)
        {
            if (records != this)
            {
                var items = (List<T>)Items;
                items.Clear();
                items.AddRange(records);
            }
            character.MarkCaches();
        }

        protected override void InsertItem(int index, T item)
        {
            base.InsertItem(index, item);
            character.MarkCaches();
        }

        protected override void SetItem(int index, T item)
        {
            base.SetItem(index, item);
            character.MarkCaches();
        }

        protected override void RemoveItem(int index)
        {
            base.RemoveItem(index);
            character.MarkCaches();
        }

        protected override void ClearItems()
        {
            base.ClearItems();
            character.MarkCaches();
        }
    }
}
