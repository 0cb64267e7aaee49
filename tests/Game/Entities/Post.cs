namespace Vantrel.Game.Tests.Entities;

/// <summary>An entity that records its lifecycle calls.</summary>
public sealed class Post : DamageableEntity
{
    /// <summary>Static, so only for tests with a single world.</summary>
    public static List<string> Notes { get; } = [];

    public bool IsAsleep { get; set; }

    public override int MaxHp => 100;

    protected override bool UpdateEntityComponents => !IsAsleep;

    protected override void EntityAwake() => Notes.Add("awake");

    protected override void EntityStart() => Notes.Add("start");

    protected override void EntityUpdate()
    {
        base.EntityUpdate();
        Notes.Add("update");
    }

    protected override void EntityOnDestroy()
    {
        base.EntityOnDestroy();
        Notes.Add("end");
    }

    protected override void ApplyReceiveDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel,
        out CombatAmountType combatAmountType, out int totalDamage)
    {
        totalDamage = (int)GameDataHelpers.GetSumDamages(damageAmounts).max;
        combatAmountType = totalDamage == 0 ? CombatAmountType.Miss : CombatAmountType.NormalDamage;
        CurrentHp -= totalDamage;
    }
}

public sealed class Noter : BaseGameEntityComponent<Post>
{
    public string name = "";

    public override void EntityAwake() => Post.Notes.Add($"{name} awake");

    public override void EntityStart() => Post.Notes.Add($"{name} start");

    public override void EntityUpdate() => EntityUpdate("update");

    /// <summary>Shares its name with a hook, as an extension's methods may.</summary>
    public void EntityUpdate(string what) => Post.Notes.Add($"{name} {what}");

    public override void EntityOnDestroy() => Post.Notes.Add($"{name} end");

    public override void ComponentOnEnable() => Post.Notes.Add($"{name} on");

    public override void ComponentOnDisable() => Post.Notes.Add($"{name} off");
}
