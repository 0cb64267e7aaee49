namespace Vantrel.Game.Core;

/// <summary>Summons a mount; it isn't consumed.</summary>
public class MountItem : BaseItem, IMountItem
{
    public VehicleEntity? mountEntity;

    public override ItemType ItemType => ItemType.Mount;

    public virtual VehicleEntity? MountEntity => mountEntity;

    public virtual bool HasCustomAimControls => false;

    public virtual void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) =>
        UseMount(characterEntity, MountEntity, characterItem);

    public virtual Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null;

    public virtual void FinishAimControls(bool isCancel) { }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddVehicleEntities([MountEntity]);
    }
}
