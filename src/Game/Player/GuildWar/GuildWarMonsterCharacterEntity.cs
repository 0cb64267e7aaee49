namespace Vantrel.Game.Player;

/// <summary>Guards a castle. Only guilds that attack it can hurt it, and only while the war is on.</summary>
public class GuildWarMonsterCharacterEntity : MonsterCharacterEntity
{
    /// <summary>Keeps its rotation, so that a gate closes its archway again.</summary>
    protected override Quaternion? RespawnRotation => Transform.Rotation;

    public override bool CanReceiveDamageFrom(IGameEntity? attacker)
    {
        var war = CurrentGameManager.GuildWar;
        int guildId = GetGuildId(attacker);
        return base.CanReceiveDamageFrom(attacker) && war.GuildWarRunning && guildId > 0 && guildId != war.DefenderGuildId;
    }

    /// <summary>What players have summoned fights for their guild.</summary>
    public static int GetGuildId(IGameEntity? entity) => entity.GetCharacter() switch
    {
        BasePlayerCharacterEntity player => player.GuildId,
        BaseMonsterCharacterEntity { IsSummoned: true, Summoner: BasePlayerCharacterEntity player } => player.GuildId,
        _ => 0,
    };
}
