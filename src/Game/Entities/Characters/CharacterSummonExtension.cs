namespace Vantrel.Game.Entities;

/// <summary>Spawns and removes the entity of a summon record. On the server.</summary>
public static class CharacterSummonExtension
{
    /// <summary>Metres. Ground that is farther from a summon's place may belong to another floor than the summoner's.</summary>
    private const float SAME_FLOOR = 2;

    /// <param name="duration">Seconds; pets stay anyway.</param>
    /// <param name="summonCurrentHp">None: all that it can have, as for the MP.</param>
    public static void Summon(
        this CharacterSummon summon,
        BaseCharacterEntity summoner,
        short summonLevel,
        float duration,
        int summonExp = 0,
        int? summonCurrentHp = null,
        int? summonCurrentMp = null)
    {
        if (summon.GetTemplate() is not { } template)
            return;
        var entity = World.Current.Instantiate(template, summoner.GetSummonPosition(), summoner.GetSummonRotation());
        // Otherwise it would hang in the air beside a rider, a boat or a landing stage.
        if (entity.FindGroundedPosition(entity.Transform.Position, SAME_FLOOR, out var ground)
            || entity.FindGroundedPosition(
                summoner.Transform.Position, GameInstance.Singleton.maxFollowSummonerDistance, out ground))
            entity.Transform.Position = ground;
        BaseGameNetworkManager.Singleton.Assets.Spawn(entity.Identity);
        entity.Summon(summoner, summon.type, summonLevel);
        entity.Exp = summonExp;
        entity.CurrentHp = summonCurrentHp ?? entity.CurrentHp;
        entity.CurrentMp = summonCurrentMp ?? entity.CurrentMp;
        summon.CacheEntity = entity;
        summon.objectId = entity.ObjectId;
        summon.summonRemainsDuration = duration;
        // Fill the record now: it may be transferred or saved before the next tick, and would restore without level or
        // HP.
        summon.OnFrame(0);
    }

    /// <summary>Respawns the summons whose entities were removed by a death or a map change.</summary>
    public static void SummonMissing(this BaseCharacterEntity summoner)
    {
        for (int i = 0; i < summoner.Summons.Count; i++)
        {
            var summon = summoner.Summons[i];
            if (summon.CacheEntity != null)
                continue;
            summon.Summon(
                summoner, summon.level, summon.summonRemainsDuration, summon.exp, summon.currentHp, summon.currentMp);
            summoner.Summons[i] = summon;
        }
    }

    /// <summary>
    /// A pet goes back into its item, which is locked for a while. The caller takes the record out of the summoner's list.
    /// </summary>
    public static void UnSummon(this CharacterSummon summon, BaseCharacterEntity summoner)
    {
        var entity = summon.CacheEntity;
        if (summon.type == SummonType.Pet)
        {
            var game = GameInstance.Singleton;
            var item = CharacterItem.Create(summon.dataId, summon.Level);
            item.exp = summon.Exp;
            item.Lock(entity?.IsDead() == true ? game.petDeadLockDuration : game.petUnSummonLockDuration);
            summoner.AddOrSetNonEquipItems(item);
        }
        entity?.UnSummon();
    }
}
