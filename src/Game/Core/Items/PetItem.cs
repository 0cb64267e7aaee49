namespace Vantrel.Game.Core;

/// <summary>Summons a pet, and returns to the inventory when the pet is unsummoned.</summary>
public class PetItem : BaseItem, IPetItem
{
    public BaseMonsterCharacterEntity? petEntity;

    public override ItemType ItemType => ItemType.Pet;

    public virtual BaseMonsterCharacterEntity? PetEntity => petEntity;

    public virtual bool HasCustomAimControls => false;

    public virtual void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) =>
        UsePet(characterEntity, itemIndex, characterItem);

    public virtual Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null;

    public virtual void FinishAimControls(bool isCancel) { }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddCharacterEntities([PetEntity]);
    }
}
