namespace Vantrel.Engine.Maths;

/// <summary>A cell of a 2D grid.</summary>
public readonly record struct Vector2Int(int X, int Y);
