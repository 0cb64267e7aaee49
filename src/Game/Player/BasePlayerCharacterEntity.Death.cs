namespace Vantrel.Game.Player;

// Dying costs experience, and whoever wakes up does so elsewhere.
public abstract partial class BasePlayerCharacterEntity
{
    public bool CallServerRespawn() => this.IsDead() && Call(ServerRespawn);

    /// <summary>The manager knows where to.</summary>
    public override void Respawn()
    {
        if (!IsServer || !this.IsDead())
            return;
        base.Respawn();
        CurrentGameManager.RespawnCharacter(this);
    }

    [ToServer]
    protected virtual void ServerRespawn() => Respawn();

    protected override void Killed(IGameEntity? lastAttacker)
    {
        float lost = CurrentGameplayRule.GetExpLostPercentageWhenDeath(this);
        if (CurrentGameManager.TryGetGuild(GuildId, out var guild))
            lost -= lost * guild.DecreaseExpLostPercentage;
        Exp = Math.Max(0, Exp - (int)(Math.Max(0, lost) * this.GetNextLevelExp() / 100));
        base.Killed(lastAttacker);
        CurrentNpcDialog = null;
        if (CurrentMapInfo is { AutoRespawnWhenDead: true })
            Respawn();
    }
}
