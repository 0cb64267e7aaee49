namespace Vantrel.Game.Entities;

/// <summary>
/// An entity with HP. Damage enters only through its hit boxes and is applied on the server in three steps, of which
/// derived classes implement the middle one. Clients receive the outcome and show it.
/// </summary>
public abstract partial class DamageableEntity : BaseGameEntity, IDamageableEntity
{
    // Played on every process when a hit has ended that way.
    public ContentEvent onNormalDamageHit = new();
    public ContentEvent onCriticalDamageHit = new();
    public ContentEvent onBlockedDamageHit = new();
    public ContentEvent onDamageMissed = new();

    /// <summary>Where combat numbers appear; the entity itself when unset.</summary>
    [Authored] private Transform? combatTextTransform;

    /// <summary>The point that opponents aim at; the combat text's when unset.</summary>
    [Authored] private Transform? opponentAimTransform;

    protected readonly SyncField<int> currentHp = new();

    /// <summary>Raised before damage is applied.</summary>
    public event ReceiveDamageDelegate? onReceiveDamage;

    /// <summary>Raised after damage was applied.</summary>
    public event ReceivedDamageDelegate? onReceivedDamage;

    public virtual int CurrentHp
    {
        get => currentHp.Value;
        set => currentHp.Value = value;
    }

    public abstract int MaxHp { get; }

    public float HpRate => (float)CurrentHp / MaxHp;

    public Transform CombatTextTransform => combatTextTransform ?? Transform;

    public virtual Transform OpponentAimTransform => opponentAimTransform ?? CombatTextTransform;

    public IReadOnlyList<DamageableHitBox> HitBoxes { get; private set; } = [];

    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        HitBoxes = SceneObject.GetAllInChildren<DamageableHitBox>(includeInactive: true);
        if (HitBoxes.Count == 0)
            HitBoxes = [SceneObject.Add<DamageableHitBox>()];
    }

    /// <summary>Derived classes add their own conditions.</summary>
    public virtual bool CanReceiveDamageFrom(IGameEntity? attacker) =>
        !IsInSafeArea && (!attacker.IsAlive() || !attacker.Entity.IsAlive() || !attacker.Entity.IsInSafeArea);

    /// <summary>On the server; called by hit boxes after they have checked the attacker.</summary>
    public void ApplyDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel)
    {
        var buffers = World.Get<SearchBuffers>();
        buffers.BeginHit();
        try
        {
            ReceivingDamage(fromPosition, attacker, damageAmounts, weapon, skill, skillLevel);
            ApplyReceiveDamage(
                fromPosition, attacker, damageAmounts, weapon, skill, skillLevel,
                out var combatAmountType, out int totalDamage);
            ReceivedDamage(fromPosition, attacker, combatAmountType, totalDamage, weapon, skill, skillLevel);
        }
        finally
        {
            buffers.EndHit();
        }
    }

    protected virtual void ReceivingDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel) =>
        onReceiveDamage?.Invoke(fromPosition, attacker, damageAmounts, weapon, skill, skillLevel);

    /// <summary>Decides how the hit ends and lowers the hit points.</summary>
    protected abstract void ApplyReceiveDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel,
        out CombatAmountType combatAmountType, out int totalDamage);

    /// <summary>Overrides call their base first.</summary>
    public virtual void ReceivedDamage(
        Vector3 fromPosition, IGameEntity? attacker, CombatAmountType combatAmountType, int damage,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel)
    {
        CallAllAppendCombatAmount(combatAmountType, damage);
        onReceivedDamage?.Invoke(fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel);
    }
}

public delegate void ReceiveDamageDelegate(
    Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
    CharacterItem? weapon, BaseSkill? skill, short skillLevel);

public delegate void ReceivedDamageDelegate(
    Vector3 fromPosition, IGameEntity? attacker, CombatAmountType combatAmountType, int damage,
    CharacterItem? weapon, BaseSkill? skill, short skillLevel);
