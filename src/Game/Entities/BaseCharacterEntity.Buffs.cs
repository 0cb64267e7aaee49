namespace Vantrel.Game.Entities;

// What works on the character for a while, and who serves it.
public abstract partial class BaseCharacterEntity
{
    /// <summary>Raised on the server after each buff, with what it comes from.</summary>
    public event Action<int, BuffType, short>? onApplyBuff;

    public void ApplyBuff(int dataId, BuffType type, short level, BaseCharacterEntity? buffApplier) { } // not built yet

    public bool CallServerUnSummon(uint objectId) => false; // not built yet

    public void Mount(VehicleEntity? mountTemplate) { } // not built yet

    /// <summary>Somewhere beside the character.</summary>
    public virtual Vector3 GetSummonPosition()
    {
        var position = Transform.Position;
        return CurrentGameInstance.dimensionType == DimensionType.Dimension2D
            ? position + new Vector3(GetSummonDistance(), GetSummonDistance(), 0)
            : position + new Vector3(GetSummonDistance(), 0, GetSummonDistance());
    }

    public virtual Quaternion GetSummonRotation() =>
        CurrentGameInstance.dimensionType == DimensionType.Dimension2D ? Quaternion.Identity : Transform.Rotation;

    private float GetSummonDistance() => GenericUtils.GetNegativePositive()
        * World.Random.Float(CurrentGameInstance.minSummonDistance, CurrentGameInstance.maxSummonDistance);
}
