namespace Vantrel.Game.Entities;

/// <summary>The default rule under a second name, which content may use too.</summary>
public class SimpleGameplayRule : DefaultGameplayRule;
