namespace Vantrel.Game.Player;

// Dying costs experience, perhaps all that one carries, and whoever wakes up does so elsewhere.
public abstract partial class BasePlayerCharacterEntity
{
    /// <summary>Before a dead player's things fall to the ground, and after. On the server.</summary>
    public event Action? BeforeDrop;
    public event Action? AfterDrop;

    public bool CallServerRespawn() => this.IsDead() && Call(ServerRespawn);

    /// <summary>The manager knows where to.</summary>
    public override void Respawn()
    {
        if (!IsServer || !this.IsDead())
            return;
        base.Respawn();
        CurrentGameManager.RespawnCharacter(this);
        this.SummonMissing();
    }

    [ToServer]
    protected virtual void ServerRespawn() => Respawn();

    /// <summary>All that is carried; what is worn stays. On the server.</summary>
    /// <param name="looter">May take it first.</param>
    protected void DropItems(BasePlayerCharacterEntity looter)
    {
        // Without a template for drops it would be lost.
        if (CurrentGameInstance.itemDropEntityTemplate == null)
            return;
        BeforeDrop?.Invoke();
        for (int i = NonEquipItems.Count - 1; i >= 0; i--)
        {
            if (this.TryTakeItems(i, NonEquipItems[i].amount, out var item))
                ItemDropEntity.DropItem(this, item, [looter.ObjectId]);
        }
        this.FillEmptySlots();
        AfterDrop?.Invoke();
    }

    protected override void Killed(IGameEntity? lastAttacker)
    {
        float lost = CurrentGameplayRule.GetExpLostPercentageWhenDeath(this);
        if (CurrentGameManager.TryGetGuild(GuildId, out var guild))
            lost -= lost * guild.DecreaseExpLostPercentage;
        Exp = Math.Max(0, Exp - (int)(Math.Max(0, lost) * this.GetNextLevelExp() / 100));
        base.Killed(lastAttacker);
        CurrentNpcDialog = null;
        if (trade != null)
            ServerCancelDealing();
        if (CurrentMapInfo is { AutoRespawnWhenDead: true })
            Respawn();
    }
}
