namespace Vantrel.Game.Core;

/// <summary>Placed where the player aims, by a separate construct request; UseItem does nothing.</summary>
public class BuildingItem : BaseItem, IBuildingItem
{
    public BuildingEntity? buildingEntity;

    public override ItemType ItemType => ItemType.Building;

    public virtual BuildingEntity? BuildingEntity => buildingEntity;

    public virtual bool HasCustomAimControls => true;

    public virtual void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) { }

    public virtual Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) =>
        BasePlayerCharacterController.Singleton?.UpdateBuildAimControls(aimAxes, BuildingEntity);

    public virtual void FinishAimControls(bool isCancel) =>
        BasePlayerCharacterController.Singleton?.FinishBuildAimControls(isCancel);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddBuildingEntities([BuildingEntity]);
    }
}
