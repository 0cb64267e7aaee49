namespace Vantrel.Game.Core;

// What using an item does, for the kinds with a class of their own and for the all-in-one Item. On the server.
public abstract partial class BaseItem
{
    private protected void UsePotion(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) { } // not built yet

    private protected void UsePet(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) { } // not built yet

    private protected static void UseMount(
        BaseCharacterEntity characterEntity, VehicleEntity? mountEntity, CharacterItem characterItem) { } // not built yet
}
