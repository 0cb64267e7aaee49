namespace Vantrel.Game.UI;

/// <summary>An entry whose value comes from one of a character's lists: requests name it by its place there.</summary>
public abstract class UIDataForCharacter<T> : UISelectionEntry<T>
{
    /// <summary>A stored record or one in play.</summary>
    public ICharacterData? Character { get; protected set; }

    /// <summary>−1 for what is only shown.</summary>
    public int IndexOfData { get; protected set; }

    /// <summary>The local player's, whatever this entry shows.</summary>
    public static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    public virtual void Setup(T data, ICharacterData? character, int indexOfData)
    {
        Character = character;
        IndexOfData = indexOfData;
        Data = data;
    }

    /// <summary>For dialogs that tell more of a list's selected entry.</summary>
    public void SetupAsDetailsOf(UIDataForCharacter<T> entry)
    {
        selectionManager = entry.selectionManager;
        Setup(entry.Data, entry.Character, entry.IndexOfData);
    }

    public bool IsOwningCharacter() =>
        Character is BasePlayerCharacterEntity entity && entity.IsAlive() && entity == OwningCharacter;
}
