namespace Vantrel.Game.Core;

/// <summary>Used up for its buff: a draught, a meal, a balm.</summary>
public class PotionItem : BaseItem, IPotionItem
{
    public Buff buff = new();

    public override ItemType ItemType => ItemType.Potion;

    public virtual Buff Buff => buff;

    public virtual bool HasCustomAimControls => false;

    public virtual void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) =>
        UsePotion(characterEntity, itemIndex, characterItem);

    public virtual Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null;

    public virtual void FinishAimControls(bool isCancel) { }
}
