namespace Vantrel.Game.UI;

/// <summary>Shows the local player's character and follows its changes, unless set to show another character.</summary>
public abstract class OwningCharacterPanel : UIBase
{
    [Authored] private bool notForOwningCharacter;

    private PlayerWatch? watch;

    public ICharacterData? character { get; private set; }

    /// <summary>When true, the caller supplies the character and refills the panel.</summary>
    public bool NotForOwningCharacter
    {
        get => notForOwningCharacter;
        set
        {
            notForOwningCharacter = value;
            Watch.Begin(!value);
        }
    }

    private protected abstract PlayerParts WatchedParts { get; }

    private PlayerWatch Watch => watch ??= new PlayerWatch(this, WatchedParts, UpdateOwningCharacterData);

    public void UpdateData(ICharacterData? character)
    {
        this.character = character;
        Refill();
    }

    public void UpdateOwningCharacterData()
    {
        if (!notForOwningCharacter && BasePlayerCharacterController.OwningCharacter is { } player)
            UpdateData(player);
    }

    protected abstract void Refill();

    protected override void OnActivated()
    {
        UpdateOwningCharacterData();
        Watch.Begin(!notForOwningCharacter);
    }

    protected override void OnDeactivated() => Watch.End();
}
