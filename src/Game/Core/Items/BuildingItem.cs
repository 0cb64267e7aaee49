namespace Vantrel.Game.Core;

/// <summary>Placed where the player aims, by a separate construct request; UseItem does nothing.</summary>
public class BuildingItem : BaseItem, IBuildingItem
{
    public BuildingEntity? buildingEntity;

    public override ItemType ItemType => ItemType.Building;

    public BuildingEntity? BuildingEntity => buildingEntity;

    public bool HasCustomAimControls => true;

    public void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) { }

    public Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) =>
        BasePlayerCharacterController.Singleton?.UpdateBuildAimControls(aimAxes, buildingEntity);

    public void FinishAimControls(bool isCancel) =>
        BasePlayerCharacterController.Singleton?.FinishBuildAimControls(isCancel);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddBuildingEntities([buildingEntity]);
    }
}
