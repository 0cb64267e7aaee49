namespace Vantrel.Game.UI;

/// <summary>Shows the local player's character and follows its changes, unless set to show another character.</summary>
public abstract class OwningCharacterPanel : UIBase
{
    [Authored] private bool notForOwningCharacter;

    public ICharacterData? character { get; private set; }

    /// <summary>When true, the caller supplies the character and refills the panel.</summary>
    public bool NotForOwningCharacter
    {
        get => notForOwningCharacter;
        set
        {
            notForOwningCharacter = value;
            ShownPlayer.Follow();
        }
    }

    private protected abstract PlayerParts WatchedParts { get; }

    private ShownPlayer ShownPlayer => field ??=
        new ShownPlayer(this, WatchedParts, UpdateData, () => notForOwningCharacter);

    public void UpdateData(ICharacterData? character)
    {
        this.character = character;
        Refill();
    }

    public void UpdateOwningCharacterData() => ShownPlayer.Refill();

    protected abstract void Refill();

    protected override void OnActivated() => ShownPlayer.Begin();

    protected override void OnDeactivated() => ShownPlayer.End();
}
