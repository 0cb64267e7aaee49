namespace Vantrel.Game.Character;

// Sync lists of records that the server counts down twice a second. Writing a record back sends only its remaining
// time, and updates the receiver's record in place; for any other change, remove the record and add it again.

public class SyncListCharacterBuff : SyncList<CharacterBuff>
{
    protected override void SerializeValueForSetOrDirty(int index, ByteWriter writer, CharacterBuff value) =>
        writer.Single(value.buffRemainsDuration);

    protected override CharacterBuff DeserializeValueForSetOrDirty(int index, ByteReader reader)
    {
        var buff = this[index];
        buff.buffRemainsDuration = reader.Single();
        return buff;
    }
}

public class SyncListCharacterSkillUsage : SyncList<CharacterSkillUsage>
{
    protected override void SerializeValueForSetOrDirty(int index, ByteWriter writer, CharacterSkillUsage value) =>
        writer.Single(value.coolDownRemainsDuration);

    protected override CharacterSkillUsage DeserializeValueForSetOrDirty(int index, ByteReader reader)
    {
        var usage = this[index];
        usage.coolDownRemainsDuration = reader.Single();
        return usage;
    }
}

public class SyncListCharacterSummon : SyncList<CharacterSummon>
{
    protected override void SerializeValueForSetOrDirty(int index, ByteWriter writer, CharacterSummon value)
    {
        writer.Single(value.summonRemainsDuration);
        writer.PackedUInt(value.objectId);
    }

    protected override CharacterSummon DeserializeValueForSetOrDirty(int index, ByteReader reader)
    {
        var summon = this[index];
        summon.summonRemainsDuration = reader.Single();
        summon.objectId = reader.PackedUInt<uint>();
        return summon;
    }
}
