namespace Vantrel.Game.Presentation;

/// <summary>The facing direction of a 2D model.</summary>
[Flags]
public enum DirectionType2D : byte
{
    Down = 1,
    Up = 2,
    Left = 4,
    Right = 8,
    DownLeft = Down | Left,
    DownRight = Down | Right,
    UpLeft = Up | Left,
    UpRight = Up | Right,
}
