namespace Vantrel.Game.Core;

// What using an item does, for the kinds with a class of their own and for the all-in-one Item. On the server.
public abstract partial class BaseItem
{
    private protected void UsePotion(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem)
    {
        if (TakeOne(characterEntity, itemIndex, characterItem))
            characterEntity.ApplyBuff(DataId, BuffType.PotionBuff, characterItem.level, characterEntity);
    }

    /// <summary>There is one pet at a time. Its level and experience are the item's.</summary>
    private protected void UsePet(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem)
    {
        if (!TakeOne(characterEntity, itemIndex, characterItem))
            return;
        for (int i = characterEntity.Summons.Count - 1; i >= 0; i--)
        {
            var summon = characterEntity.Summons[i];
            if (summon.type != SummonType.Pet)
                continue;
            characterEntity.Summons.RemoveAt(i);
            summon.UnSummon(characterEntity);
        }
        var pet = CharacterSummon.Create(SummonType.Pet, DataId);
        pet.Summon(characterEntity, characterItem.level, 0, characterItem.exp);
        characterEntity.Summons.Add(pet);
    }

    private protected static void UseMount(
        BaseCharacterEntity characterEntity, VehicleEntity? mountEntity, CharacterItem characterItem)
    {
        if (characterEntity.CanUseItem() && characterItem.level > 0)
            characterEntity.Mount(mountEntity);
    }

    private static bool TakeOne(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem)
    {
        if (!characterEntity.CanUseItem() || characterItem.level <= 0 || !characterEntity.DecreaseItemsByIndex(itemIndex, 1))
            return false;
        characterEntity.FillEmptySlots();
        return true;
    }
}
