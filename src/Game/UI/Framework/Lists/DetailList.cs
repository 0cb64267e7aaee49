namespace Vantrel.Game.UI;

/// <summary>
/// A list whose selected entry is shown in a details dialog. Refilling keeps the selection and the dialog; closing the
/// dialog clears the selection. The owning panel forwards its activation and deactivation.
/// </summary>
public sealed class DetailList<TUI> where TUI : UIBase, IUISelectionEntry
{
    private readonly UISelectionManager<TUI> manager;
    private readonly UIList? rows;
    private UISelectionMode seenMode;

    /// <summary>
    /// A refill is restoring the selection. An open dialog stays open meanwhile: shown again, it would bring the panel to
    /// the front and take the gamepad's focus.
    /// </summary>
    private bool isRestoring;

    /// <param name="keepsChildren">Keeps the children that the layout put into the container.</param>
    public DetailList(
        UIBase panel, UISelectionManager<TUI> manager, TUI? template, Transform? container, bool keepsChildren = false)
        : this(manager)
    {
        rows = UIList.AddTo(panel, template, container);
        rows.doNotRemoveContainerChildren = keepsChildren;
    }

    /// <summary>For entries that the layout places and the panel adds to the manager.</summary>
    public DetailList(UISelectionManager<TUI> manager)
    {
        this.manager = manager;
        Listeners = (Open, _ => HideDialog(), manager.DeselectSelectedUI);
    }

    /// <summary>Null for a list without a details dialog.</summary>
    public UIBase? Dialog { get; init; }

    /// <summary>Hands the selected entry's value to the dialog, which is shown afterwards.</summary>
    public Action<TUI>? FillDialog { get; init; }

    /// <summary>The key with which a refill restores the selection. Without it a refill clears the selection.</summary>
    public Func<TUI, object?>? Key { get; init; }

    /// <summary>The dialog opens before the other entries are deselected, not after.</summary>
    public bool OpensBefore { get; init; }

    public UISelectionMode Mode { get; init; }

    /// <summary>False for empty entries: clicking one only clears the selection.</summary>
    public Predicate<TUI>? CanSelect { get; init; }

    /// <summary>For panels that let derived classes replace what selecting, deselecting and closing the dialog do.</summary>
    public (Action<TUI> Select, Action<TUI> Deselect, Action DialogHide) Listeners { get; init; }

    public void OnActivated()
    {
        manager.selectionMode = Mode;
        (OpensBefore ? manager.OnSelect : manager.OnSelected)?.AddOnce(Listeners.Select);
        (OpensBefore ? manager.OnDeselect : manager.OnDeselected)?.AddOnce(Listeners.Deselect);
        Listen(true);
    }

    public void OnDeactivated()
    {
        Listen(false);
        manager.DeselectSelectedUI();
        // Of several only the last is deselected above, and the next refill would bring the others back.
        manager.DeselectAll();
    }

    /// <summary>For panels whose mode may change while they are open: a change clears the selection.</summary>
    public void OnFrame()
    {
        if (seenMode == manager.selectionMode)
            return;
        seenMode = manager.selectionMode;
        manager.DeselectAll();
        HideDialog();
    }

    /// <param name="bind">Binds an item to its row; returning false hides the row.</param>
    public void Fill<T>(IEnumerable<T>? items, Func<int, T, TUI, bool> bind)
    {
        var selected = Release();
        manager.Clear();
        rows!.Generate(items ?? [], (index, item, row) =>
        {
            if (row?.Get<TUI>() is not { } ui)
                return;
            if (!bind(index, item, ui))
            {
                ui.Hide();
                return;
            }
            ui.Show();
            manager.Add(ui);
            Restore(ui, selected);
        });
        EndRefill();
    }

    /// <summary>Updates entries that the layout placed, keeping the selection.</summary>
    public void Refresh(IEnumerable<TUI> entries, Action refill)
    {
        var selected = Release();
        refill();
        foreach (var entry in entries)
            Restore(entry, selected);
        EndRefill();
    }

    /// <summary>Shows the selected entry in the dialog.</summary>
    public void Open(TUI entry)
    {
        if (CanSelect?.Invoke(entry) == false)
        {
            manager.DeselectSelectedUI();
            return;
        }
        if (!Dialog.IsAlive() || manager.selectionMode == UISelectionMode.SelectMultiple)
            return;
        FillDialog?.Invoke(entry);
        if (!isRestoring || !Dialog.IsVisible())
            Dialog.Show();
    }

    /// <summary>With the hide listener detached, or hiding would deselect again.</summary>
    public void HideDialog()
    {
        if (!Dialog.IsAlive() || isRestoring)
            return;
        Listen(false);
        Dialog.Hide();
        Listen(true);
    }

    /// <summary>Deselects, and returns the keys of the entries that were selected.</summary>
    private List<object?> Release()
    {
        isRestoring = manager.SelectedUI.IsAlive();
        List<object?> selected = Key == null ? [] : manager.GetSelectedUIs().ConvertAll(entry => Key(entry));
        manager.DeselectSelectedUI();
        return selected;
    }

    private void Restore(TUI entry, List<object?> selected)
    {
        if (selected.Count > 0 && Key!(entry) is { } key && selected.Contains(key) && !entry.IsSelected)
            manager.Select(entry);
    }

    private void EndRefill()
    {
        bool isLost = isRestoring && manager.SelectedUI == null;
        isRestoring = false;
        if (isLost)
            HideDialog();
    }

    private void Listen(bool listens)
    {
        Dialog?.onHide.Remove(Listeners.DialogHide);
        if (listens)
            Dialog?.onHide.Add(Listeners.DialogHide);
    }
}
