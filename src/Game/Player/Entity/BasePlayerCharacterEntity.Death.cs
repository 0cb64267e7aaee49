namespace Vantrel.Game.Player;

// Experience loss, item drops and respawning.
public abstract partial class BasePlayerCharacterEntity
{
    /// <summary>Before a dead player's things fall to the ground, and after. On the server.</summary>
    public event Action? BeforeDrop;
    public event Action? AfterDrop;

    public bool CallServerRespawn() => this.IsDead() && Call(ServerRespawn);

    protected override void MoveToRespawnPoint() => CurrentGameManager.RespawnCharacter(this);

    [ToServer]
    protected virtual void ServerRespawn() => Respawn();

    /// <summary>All that is carried; what is worn stays. On the server.</summary>
    /// <param name="looterObjectId">May take it first.</param>
    protected virtual void NetFuncPlayerDeath(uint looterObjectId)
    {
        // Without a template for drops it would be lost.
        if (CurrentGameInstance.itemDropEntityTemplate == null)
            return;
        BeforeDrop?.Invoke();
        for (int i = NonEquipItems.Count - 1; i >= 0; i--)
        {
            if (!NonEquipItems[i].IsEmptySlot())
                DropItemOnDeath(NonEquipItems[i], equipped: false, looterObjectId);
        }
        this.FillEmptySlots();
        AfterDrop?.Invoke();
    }

    /// <summary>Moves a whole stack from the bag to the ground. On the server.</summary>
    /// <param name="equipped">For overrides that also drop what is worn.</param>
    protected virtual void DropItemOnDeath(CharacterItem item, bool equipped, uint looterObjectId)
    {
        if (this.TryTakeItems(NonEquipItems.IndexOf(item), item.amount, out var taken))
            ItemDropEntity.DropItem(this, taken, [looterObjectId]);
    }

    /// <summary>For bodies that lose their weapons too. The set stays as it is: the caller has to empty it.</summary>
    protected virtual void DropSelectableWeaponsOnDeath(EquipWeapons weapons, uint looterObjectId, int setIndex)
    {
        foreach (var item in new[] { weapons.leftHand, weapons.rightHand }.Where(static item => !item.IsEmptySlot()))
            ItemDropEntity.DropItem(this, item.Clone(), [looterObjectId]);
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
