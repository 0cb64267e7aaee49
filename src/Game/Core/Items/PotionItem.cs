namespace Vantrel.Game.Core;

/// <summary>Used up for its buff: a draught, a meal, a balm.</summary>
public class PotionItem : BaseItem, IPotionItem
{
    public Buff buff = new();

    public override ItemType ItemType => ItemType.Potion;

    public Buff Buff => buff;

    public bool HasCustomAimControls => false;

    public void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) =>
        UsePotion(characterEntity, itemIndex, characterItem);

    public Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null;

    public void FinishAimControls(bool isCancel) { }
}
