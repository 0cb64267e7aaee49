namespace Vantrel.Engine.Animation;

/// <summary>
/// A skeletal clip, resampled at a fixed rate so that sampling is an index and a lerp. Tracks are bound by bone name, so
/// the clips of one file animate every model that has those bones.
/// </summary>
internal sealed class BoneClip : Clip
{
    public const float RATE = 30;

    /// <summary>Shared by all clips of a file.</summary>
    public required string[] Bones { get; init; }

    /// <summary>Frame after frame, each with all bones.</summary>
    public required BonePose[] Frames { get; init; }

    public ReadOnlySpan<BonePose> Frame(int index) =>
        Frames.AsSpan(Math.Clamp(index, 0, Frames.Length / Bones.Length - 1) * Bones.Length, Bones.Length);
}
