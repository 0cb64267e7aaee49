namespace Vantrel.Game.Entities;

/// <summary>
/// A building that is open or closed. The state at spawn raises the initial events and later changes the others, so
/// that no sound plays on joining.
/// </summary>
public abstract class OpenableBuildingEntity : BuildingEntity
{
    public ContentEvent onInitialOpen = new();
    public ContentEvent onInitialClose = new();
    public ContentEvent onOpen = new();
    public ContentEvent onClose = new();

    /// <summary>Whether its owner may set a password.</summary>
    [Authored] private bool lockable;

    private readonly SyncField<bool> isOpen = new();

    public override bool Activatable => true;

    public override bool Lockable => lockable;

    /// <summary>Set by the server.</summary>
    public bool IsOpen
    {
        get => isOpen.Value;
        set => isOpen.Value = value;
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        isOpen.Changed -= OnIsOpenChange;
        isOpen.Changed += OnIsOpenChange;
    }

    protected virtual void OnIsOpenChange(bool isInitial, bool isOpen)
    {
        var raised = (isInitial, isOpen) switch
        {
            (true, true) => onInitialOpen,
            (true, false) => onInitialClose,
            (false, true) => onOpen,
            _ => onClose,
        };
        raised.Invoke();
    }
}
