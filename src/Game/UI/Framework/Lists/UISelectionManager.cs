namespace Vantrel.Game.UI;

/// <summary>Tracks which entries of a group are selected. This untyped base is what entries refer to.</summary>
public abstract class UISelectionManager : Component
{
    public UISelectionMode selectionMode;

    /// <summary>Gets or adds the panel's manager and sets its selection mode.</summary>
    public static T Of<T>(UIBase panel, UISelectionMode selectionMode) where T : UISelectionManager, new()
    {
        var manager = panel.SceneObject.GetOrAdd<T>();
        manager.selectionMode = selectionMode;
        return manager;
    }

    public abstract object? GetSelectedUI();

    public abstract void Select(int index);

    public abstract void Deselect(int index);

    /// <summary>Throws for an object that isn't of this manager's entry type.</summary>
    public abstract void Select(object? ui);

    public abstract void Deselect(object? ui);

    /// <summary>Raises no events.</summary>
    public abstract void DeselectAll();

    /// <summary>Raises the deselect events.</summary>
    public abstract void DeselectSelectedUI();

    public abstract bool Contains(object? ui);
}

/// <summary>What a list needs of its entries' manager.</summary>
public abstract class UISelectionManager<TUI> : UISelectionManager where TUI : UIBase, IUISelectionEntry
{
    /// <summary>The one selected last. It may have left the list since.</summary>
    public TUI? SelectedUI { get; protected set; }

    internal abstract ContentEvent<TUI>? OnSelect { get; }
    internal abstract ContentEvent<TUI>? OnSelected { get; }
    internal abstract ContentEvent<TUI>? OnDeselect { get; }
    internal abstract ContentEvent<TUI>? OnDeselected { get; }

    public abstract List<TUI> GetSelectedUIs();

    public abstract void Add(TUI? ui);

    /// <summary>Leaves the entries unchanged, including their selected state.</summary>
    public abstract void Clear();
}

/// <summary>
/// Keeps entries in the order in which they were added. <see cref="eventOnSelect"/> is raised when the entry is marked
/// but nothing else has changed yet, <see cref="eventOnSelected"/> when the selection is complete. Deselecting has the
/// same pair of events.
/// </summary>
public abstract class UISelectionManager<TData, TUI, TDataEvent, TUIEvent> : UISelectionManager<TUI>
    where TUI : UISelectionEntry<TData>
    where TDataEvent : ContentEvent<TData>, new()
    where TUIEvent : ContentEvent<TUI>, new()
{
    public TUIEvent? eventOnSelect = new();
    public TUIEvent? eventOnSelected = new();
    public TUIEvent? eventOnDeselect = new();
    public TUIEvent? eventOnDeselected = new();
    public TDataEvent? eventOnDataSelect = new();
    public TDataEvent? eventOnDataSelected = new();
    public TDataEvent? eventOnDataDeselect = new();
    public TDataEvent? eventOnDataDeselected = new();

    protected readonly List<TUI> uis = [];

    public int Count => uis.Count;

    internal sealed override ContentEvent<TUI>? OnSelect => eventOnSelect;
    internal sealed override ContentEvent<TUI>? OnSelected => eventOnSelected;
    internal sealed override ContentEvent<TUI>? OnDeselect => eventOnDeselect;
    internal sealed override ContentEvent<TUI>? OnDeselected => eventOnDeselected;

    public sealed override void Add(TUI? ui)
    {
        if (!ui.IsAlive())
            return;
        ui.selectionManager = this;
        if (uis.Count == 0 && selectionMode == UISelectionMode.Toggle)
            Select(ui);
        else
            ui.Deselect();
        uis.Add(ui);
    }

    /// <summary>−1 when it isn't there.</summary>
    public int IndexOf(TUI ui) => uis.IndexOf(ui);

    /// <summary>Null for an index out of range.</summary>
    public TUI? Get(int index) => index >= 0 && index < uis.Count ? uis[index] : null;

    public bool Remove(TUI ui) => uis.Remove(ui);

    public sealed override void Clear()
    {
        uis.Clear();
        SelectedUI = null;
    }

    public sealed override List<TUI> GetSelectedUIs() => uis.FindAll(ui => ui.IsSelected);

    public sealed override object? GetSelectedUI() => SelectedUI;

    public override void Select(int index) => Select(Get(index));

    public override void Deselect(int index) => Deselect(Get(index));

    public sealed override void Select(object? ui)
    {
        if (!ui.IsAlive())
            return;
        var entry = (TUI)ui;
        entry.Select();
        eventOnSelect?.Invoke(entry);
        eventOnDataSelect?.Invoke(entry.Data);
        SelectedUI = entry;
        if (selectionMode != UISelectionMode.SelectMultiple)
        {
            foreach (var other in uis)
            {
                if (other != entry)
                    other.Deselect();
            }
        }
        eventOnSelected?.Invoke(entry);
        eventOnDataSelected?.Invoke(entry.Data);
    }

    public sealed override void Deselect(object? ui)
    {
        if (!ui.IsAlive())
            return;
        var entry = (TUI)ui;
        eventOnDeselect?.Invoke(entry);
        eventOnDataDeselect?.Invoke(entry.Data);
        SelectedUI = null;
        entry.Deselect();
        eventOnDeselected?.Invoke(entry);
        eventOnDataDeselected?.Invoke(entry.Data);
    }

    public sealed override void DeselectAll()
    {
        SelectedUI = null;
        uis.ForEach(ui => ui.Deselect());
    }

    public sealed override void DeselectSelectedUI() => Deselect(SelectedUI);

    public override bool Contains(object? ui) => ui is TUI entry && uis.Contains(entry);
}
