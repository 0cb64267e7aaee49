namespace Vantrel.Game.Entities;

/// <summary>What is seen where a shot hits, by the tag of what it hits.</summary>
public sealed class ImpactEffects : DataAsset
{
    public GameEffect? defaultEffect;
    public List<ImpactEffect> effects = [];

    /// <summary>The last entry for a tag counts.</summary>
    public IReadOnlyDictionary<string, GameEffect> Effects => field ??= effects
        .Where(entry => entry.effect != null).GroupBy(entry => entry.tag.Tag)
        .ToDictionary(group => group.Key, group => group.Last().effect!);

    public GameEffect? TryGetEffect(string tag) => Effects.GetValueOrDefault(tag) ?? defaultEffect;

    public void PrepareRelatesData()
    {
        GameInstance.AddPoolingObjects(Effects.Values);
        GameInstance.AddPoolingObjects([defaultEffect]);
    }
}

public struct ImpactEffect
{
    public TagReference tag;
    public GameEffect? effect;
}
