namespace Vantrel.Game.Entities;

// What others see of the character: its models with all that they wear, and the plate that floats over it.
public abstract partial class BaseCharacterEntity
{
    /// <summary>The one that shows now.</summary>
    public BaseCharacterModel? CharacterModel => ModelManager.ActiveModel;

    /// <summary>The arms that its own player sees, in a first-person view.</summary>
    public BaseCharacterModel? FpsModel => ModelManager.FpsModel;

    /// <summary>Floats over the character.</summary>
    public UICharacterEntity? UICharacterEntity { get; private set; }

    /// <summary>On clients; a second one takes the first one's place.</summary>
    public virtual void InstantiateUI(UICharacterEntity? template) { } // not built yet

    private void SetEquipWeaponsModels() { } // not built yet

    private void SetEquipItemsModels() { } // not built yet
}
