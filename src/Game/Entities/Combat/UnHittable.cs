namespace Vantrel.Game.Entities;

/// <summary>Marks objects that attacks and distance tests pass over.</summary>
public interface IUnHittable;

public sealed class UnHittable : Component, IUnHittable;
