namespace Vantrel.Game.Character;

/// <summary>A creature summoned by a skill or a pet item.</summary>
public class CharacterSummon : NetSerializable
{
    public static readonly CharacterSummon Empty = new();

    public SummonType type;

    /// <summary>The data id of the skill or the pet item.</summary>
    public int dataId;

    /// <summary>In seconds. Pets stay until they die or are unsummoned.</summary>
    public float summonRemainsDuration;

    /// <summary>The summoned entity's object id; 0 while there is none.</summary>
    public uint objectId;

    /// <summary>The entity's last known level; likewise the next three fields.</summary>
    public short level;
    public int exp;
    public int currentHp;
    public int currentMp;

    private Definition<BaseSkill> skill;
    private Definition<BaseItem> petItem;
    private BaseMonsterCharacterEntity? entity;

    /// <summary>Null while the entity isn't spawned in this process; the lookup is repeated until it is.</summary>
    public BaseMonsterCharacterEntity? CacheEntity
    {
        get
        {
            if (!entity.IsAlive())
                entity = objectId != 0 && BaseGameNetworkManager.Singleton.TryGetEntityByObjectId(objectId, out entity)
                    ? entity
                    : null;
            return entity;
        }
        internal set => entity = value;
    }

    public short Level => CacheEntity?.Level ?? level;
    public int Exp => CacheEntity?.Exp ?? exp;
    public int CurrentHp => CacheEntity?.CurrentHp ?? currentHp;
    public int CurrentMp => CacheEntity?.CurrentMp ?? currentMp;

    public static CharacterSummon Create(SummonType type, int dataId) => new() { type = type, dataId = dataId };

    public BaseSkill? GetSkill() => type == SummonType.Skill ? skill.Get(dataId, static () => GameInstance.Skills) : null;

    public BaseItem? GetPetItem() => type == SummonType.Pet ? petItem.Get(dataId, static () => GameInstance.Items) : null;

    /// <summary>What is to be spawned.</summary>
    public BaseMonsterCharacterEntity? GetTemplate() => type == SummonType.Pet
        ? GetPetItem() is IPetItem item && item.IsPet() ? item.PetEntity : null
        : GetSkill()?.GetSummon().monsterEntity;

    public void OnFrame(float deltaTime)
    {
        if (type == SummonType.Skill)
            summonRemainsDuration -= deltaTime;
        (level, exp, currentHp, currentMp) = (Level, Exp, CurrentHp, CurrentMp);
    }

    public bool ShouldRemove() =>
        CacheEntity is { CurrentHp: <= 0 } || type == SummonType.Skill && summonRemainsDuration <= 0;

    public virtual void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        if (type == SummonType.None)
            return;
        writer.Int32(dataId);
        if (type == SummonType.Skill)
            writer.Single(summonRemainsDuration);
        writer.PackedUInt(objectId);
        writer.PackedInt(level);
        writer.PackedInt(exp);
        writer.PackedInt(currentHp);
        writer.PackedInt(currentMp);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        type = (SummonType)reader.Byte();
        if (type == SummonType.None)
            return;
        dataId = reader.Int32();
        if (type == SummonType.Skill)
            summonRemainsDuration = reader.Single();
        objectId = reader.PackedUInt<uint>();
        level = reader.PackedInt<short>();
        exp = reader.PackedInt<int>();
        currentHp = reader.PackedInt<int>();
        currentMp = reader.PackedInt<int>();
    }
}

public enum SummonType : byte
{
    None = 0,
    Skill = 1,
    Pet = 2,
}
