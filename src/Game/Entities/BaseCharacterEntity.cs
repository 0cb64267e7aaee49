namespace Vantrel.Game.Entities;

/// <summary>Somebody in the world, a player or a monster. Its record is its synchronised state.</summary>
public abstract partial class BaseCharacterEntity : DamageableEntity, ICharacterData
{
    public event Action<SyncListOperation, int>? onNonEquipItemsOperation;

    public override int MaxHp => this.GetCaches().MaxHp;

    protected override void OnSetup()
    {
        base.OnSetup();
        nonEquipItems.Changed -= OnNonEquipItemsOperation;
        nonEquipItems.Changed += OnNonEquipItemsOperation;
    }

    private void OnNonEquipItemsOperation(SyncListOperation operation, int index) =>
        onNonEquipItemsOperation?.Invoke(operation, index);
}
