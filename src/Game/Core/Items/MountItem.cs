namespace Vantrel.Game.Core;

/// <summary>Summons a mount; it isn't consumed.</summary>
public class MountItem : BaseItem, IMountItem
{
    public VehicleEntity? mountEntity;

    public override ItemType ItemType => ItemType.Mount;

    public VehicleEntity? MountEntity => mountEntity;

    public bool HasCustomAimControls => false;

    public void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) =>
        UseMount(characterEntity, mountEntity, characterItem);

    public Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null;

    public void FinishAimControls(bool isCancel) { }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddVehicleEntities([mountEntity]);
    }
}
