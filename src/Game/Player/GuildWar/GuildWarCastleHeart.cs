namespace Vantrel.Game.Player;

/// <summary>The castle monster whose death hands the castle to the killer's guild.</summary>
public class GuildWarCastleHeart : GuildWarMonsterCharacterEntity
{
    protected override void Killed(IGameEntity? lastAttacker)
    {
        base.Killed(lastAttacker);
        CurrentGameManager.GuildWar.CastleOccupied(GetGuildId(lastAttacker));
    }
}
