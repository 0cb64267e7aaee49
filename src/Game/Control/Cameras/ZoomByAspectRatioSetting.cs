namespace Vantrel.Game.Control;

/// <summary>The distance of a <see cref="FollowCamera"/> at one aspect ratio.</summary>
public struct ZoomByAspectRatioSetting : IComparable<ZoomByAspectRatioSetting>
{
    public int width;
    public int height;
    public float zoomDistance;

    public readonly float Aspect => height == 0 ? 0 : (float)width / height;

    public readonly int CompareTo(ZoomByAspectRatioSetting other) => Aspect.CompareTo(other.Aspect);
}
