namespace Vantrel.Game.UI;

/// <summary>An entry whose value comes from one of a character's lists; requests address it by its index there.</summary>
public abstract class UIDataForCharacter<T> : UISelectionEntry<T>
{
    /// <summary>A saved record or a spawned entity.</summary>
    public ICharacterData? Character { get; protected set; }

    /// <summary>−1 for display-only data that is in no list.</summary>
    public int IndexOfData { get; protected set; }

    /// <summary>The local player's character, whichever character this entry shows.</summary>
    public static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    public virtual void Setup(T data, ICharacterData? character, int indexOfData)
    {
        Character = character;
        IndexOfData = indexOfData;
        Data = data;
    }

    /// <summary>Sets this up as the details dialog of a list's selected entry.</summary>
    public void SetupAsDetailsOf(UIDataForCharacter<T> entry)
    {
        selectionManager = entry.selectionManager;
        Setup(entry.Data, entry.Character, entry.IndexOfData);
    }

    public bool IsOwningCharacter() =>
        Character is BasePlayerCharacterEntity entity && entity.IsAlive() && entity == OwningCharacter;
}
