namespace Vantrel.Engine.Maths;

/// <summary>A cell of a 3D grid.</summary>
public readonly record struct Vector3Int(int X, int Y, int Z);
