namespace Vantrel.Game.Core;

/// <summary>Summons a pet, and returns to the inventory when the pet is unsummoned.</summary>
public class PetItem : BaseItem, IPetItem
{
    public BaseMonsterCharacterEntity? petEntity;

    public override ItemType ItemType => ItemType.Pet;

    public BaseMonsterCharacterEntity? PetEntity => petEntity;

    public bool HasCustomAimControls => false;

    public void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) =>
        UsePet(characterEntity, itemIndex, characterItem);

    public Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null;

    public void FinishAimControls(bool isCancel) { }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddCharacterEntities([petEntity]);
    }
}
