namespace Vantrel.Game.UI;

/// <summary>
/// A list of entries whose selected one is shown in a dialog beside it. Refilling keeps the selection and so the dialog,
/// and closing the dialog clears the selection. A panel makes one and tells it of its own activation.
/// </summary>
public sealed class DetailList<TUI> where TUI : UIBase, IUISelectionEntry
{
    private readonly UISelectionManager<TUI> manager;
    private readonly UIList rows;

    public DetailList(UIBase panel, UISelectionManager<TUI> manager, TUI? template, Transform? container)
    {
        this.manager = manager;
        rows = panel.SceneObject.Add<UIList>();
        (rows.uiTemplate, rows.uiContainer) = (template?.SceneObject, container);
    }

    /// <summary>None: the list only selects.</summary>
    public UIBase? Dialog { get; init; }

    /// <summary>Hands the selected entry's value to the dialog, which is shown afterwards.</summary>
    public Action<TUI>? FillDialog { get; init; }

    /// <summary>By what a refill finds the selected entry again. Without it a refill forgets the selection.</summary>
    public Func<TUI, object?>? Key { get; init; }

    /// <summary>The dialog opens before the other entries are deselected, not after.</summary>
    public bool OpensBefore { get; init; }

    public UISelectionMode Mode { get; init; }

    public void OnActivated()
    {
        manager.selectionMode = Mode;
        var selected = OpensBefore ? manager.OnSelect : manager.OnSelected;
        var deselected = OpensBefore ? manager.OnDeselect : manager.OnDeselected;
        selected?.Remove(Open);
        selected?.Add(Open);
        deselected?.Remove(Close);
        deselected?.Add(Close);
        Listen(true);
    }

    public void OnDeactivated()
    {
        Listen(false);
        manager.DeselectSelectedUI();
    }

    /// <param name="bind">Hands an item to its row; a row for which it answers false is hidden.</param>
    public void Fill<T>(IEnumerable<T>? items, Func<int, T, TUI, bool> bind)
    {
        object? selected = manager.SelectedUI is { } entry && entry.IsAlive() ? Key?.Invoke(entry) : null;
        manager.DeselectSelectedUI();
        manager.Clear();
        rows.Generate(items ?? [], (index, item, row) =>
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
            if (selected != null && selected.Equals(Key!(ui)) && !ui.IsSelected)
                manager.Select(ui);
        });
    }

    private void Open(TUI entry)
    {
        if (!Dialog.IsAlive() || manager.selectionMode == UISelectionMode.SelectMultiple)
            return;
        FillDialog?.Invoke(entry);
        Dialog.Show();
    }

    /// <summary>Unheard, or hiding would deselect again.</summary>
    private void Close(TUI entry)
    {
        if (!Dialog.IsAlive())
            return;
        Listen(false);
        Dialog.Hide();
        Listen(true);
    }

    private void Listen(bool listens)
    {
        Dialog?.onHide.Remove(manager.DeselectSelectedUI);
        if (listens)
            Dialog?.onHide.Add(manager.DeselectSelectedUI);
    }
}
