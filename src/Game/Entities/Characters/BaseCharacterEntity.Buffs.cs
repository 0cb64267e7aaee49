namespace Vantrel.Game.Entities;

// Buffs, unsummoning pets, and mounts.
public abstract partial class BaseCharacterEntity
{
    /// <summary>Least seconds from one mount to the next.</summary>
    public const float MOUNT_DELAY = 1;

    private double lastMountTime = double.NegativeInfinity;

    /// <summary>Raised on the server after each buff, with what it comes from.</summary>
    public event Action<int, BuffType, short>? onApplyBuff;

    /// <summary>On the server. A buff from the same source is restarted.</summary>
    public void ApplyBuff(int dataId, BuffType type, short level, BaseCharacterEntity? buffApplier)
    {
        if (!IsServer || this.IsDead())
            return;
        int index = this.IndexOfBuff(dataId, type);
        if (index >= 0)
            Buffs.RemoveAt(index);
        var buff = CharacterBuff.Create(type, dataId, level);
        buff.Apply(buffApplier);
        Buffs.Add(buff);
        if (buff.GetDuration() <= 0)
            ApplyAtOnce(buff, buffApplier);
        onApplyBuff?.Invoke(dataId, type, level);
    }

    public bool CallServerUnSummon(uint objectId) => Call(ServerUnSummon, objectId);

    /// <summary>Pets only: what a skill has summoned stays for its time.</summary>
    [ToServer]
    protected virtual void ServerUnSummon(uint objectId)
    {
        int index = this.IndexOfSummon(objectId);
        if (index < 0 || Summons[index].type != SummonType.Pet)
            return;
        var summon = Summons[index];
        Summons.RemoveAt(index);
        summon.UnSummon(this);
    }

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

    /// <summary>Spawns a mount and enters it, on the server. Limited by MOUNT_DELAY.</summary>
    public void Mount(VehicleEntity? mountTemplate)
    {
        if (!IsServer || mountTemplate == null || World.RealTime - lastMountTime < MOUNT_DELAY)
            return;
        lastMountTime = World.RealTime;
        var position = MovementTransform.Position;
        ExitVehicle();
        var mount = World.Instantiate(mountTemplate, position, MathEx.Euler(0, Transform.EulerAngles.Y, 0));
        CurrentGameManager.Assets.Spawn(mount.Identity, ConnectionId);
        EnterVehicle(mount, VehicleEntity.DRIVER_SEAT);
    }

    private float GetSummonDistance() => GenericUtils.GetNegativePositive()
        * World.Random.Float(CurrentGameInstance.minSummonDistance, CurrentGameInstance.maxSummonDistance);

    /// <summary>Its record stays until the next tick of all buffs.</summary>
    private void ApplyAtOnce(CharacterBuff buff, BaseCharacterEntity? buffApplier)
    {
        var recovery = new CharacterRecoveryData();
        foreach (var (element, amount) in buff.GetDamageOverTimes())
            recovery.Decrease(CharacterGauge.Hp, (int)RollDamage(element, amount));
        foreach (var gauge in Gauges)
            recovery.Recover(gauge, Math.Max(0, buff.GetRecovery(gauge)));
        recovery.Apply(this, buffApplier);
        ValidateRecovery(buffApplier);
    }
}
