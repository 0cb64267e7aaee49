namespace Vantrel.Game.Entities;

/// <summary>Whatever has hit points. Only the server changes them.</summary>
public abstract class DamageableEntity : BaseGameEntity
{
    private readonly SyncField<int> currentHp = new();

    public virtual int CurrentHp
    {
        get => currentHp.Value;
        set => currentHp.Value = value;
    }

    public abstract int MaxHp { get; }

    public float HpRate => (float)CurrentHp / MaxHp;
}

public static class DamageableEntityExtension
{
    public static bool IsDead(this DamageableEntity entity) => entity.CurrentHp <= 0;
}
