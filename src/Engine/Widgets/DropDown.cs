namespace Vantrel.Engine.Widgets;

/// <summary>Shows the selected option and opens a list of all options; a press outside closes the list.</summary>
public sealed class DropDown : Selectable
{
    public ContentEvent<int> onValueChanged = new();

    private readonly List<SceneObject> rows = [];
    private List<DropDownOption> given = [];
    private int chosen;

    /// <summary>Copied in and out: changing the list that was read changes nothing.</summary>
    [Authored]
    public List<DropDownOption> options
    {
        get => [.. given];
        set
        {
            given = [.. value ?? []];
            ShowValue();
        }
    }

    /// <summary>The index of the chosen option.</summary>
    [Authored]
    public int value
    {
        get => chosen;
        set
        {
            // Not clamped while content is loading, since the options may be set later.
            int next = IsReady ? Math.Clamp(value, 0, Math.Max(0, given.Count - 1)) : value;
            if (chosen == next)
                return;
            chosen = next;
            ShowValue();
            if (IsReady)
                onValueChanged.Invoke(next);
        }
    }

    [Authored] public Text? caption { get; set; }
    [Authored] public Image? icon { get; set; }

    /// <summary>The popup: a frame with a layout group, inactive while closed.</summary>
    [Authored] public SceneObject? list { get; set; }

    /// <summary>A row of the popup: a button with a child text, and an image for options that have one.</summary>
    [Authored] public SceneObject? rowTemplate { get; set; }

    public bool IsOpen { get; private set; }

    public void Open()
    {
        if (IsOpen || !list.IsAlive() || rowTemplate == null || SceneObject.GetInParents<Canvas>() is not { } canvas)
            return;
        IsOpen = true;
        World.Ui.OpenDropDown?.Close();
        World.Ui.OpenDropDown = this;
        for (int i = 0; i < given.Count; i++)
            FillRow(i);
        for (int i = given.Count; i < rows.Count; i++)
            rows[i].SetActive(false);
        list.SetActive(true);
        // Reparented to the root canvas, so that no mask or window covers it.
        list.SetParent(canvas.RootCanvas.SceneObject);
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        World.Ui.OpenDropDown = null;
        if (!list.IsAlive())
            return;
        list.SetActive(false);
        list.SetParent(SceneObject);
    }

    /// <summary>A press there doesn't close the list.</summary>
    internal bool Holds(SceneObject? pressed)
    {
        for (var holder = pressed; holder != null; holder = holder.Parent)
        {
            if (holder == list || holder == SceneObject)
                return true;
        }
        return false;
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        ShowValue();
    }

    protected internal override void OnDeactivated()
    {
        base.OnDeactivated();
        Close();
    }

    protected internal override void OnPointerClick(PointerEvent pointer)
    {
        if (!Takes(pointer))
            return;
        if (IsOpen)
            Close();
        else
            Open();
    }

    private void FillRow(int index)
    {
        if (index == rows.Count)
        {
            var made = World.Instantiate(
                rowTemplate!, list!.GetInChildren<LayoutGroup>(includeInactive: true)?.SceneObject ?? list);
            made.GetInChildren<Button>(includeInactive: true)?.onClick.Add(() => Choose(index));
            rows.Add(made);
        }
        var row = rows[index];
        row.SetActive(true);
        if (row.GetInChildren<Text>(includeInactive: true) is { } text)
            text.text = given[index].text ?? "";
    }

    private void Choose(int index)
    {
        Close();
        value = index;
    }

    private void ShowValue()
    {
        var shown = chosen >= 0 && chosen < given.Count ? given[chosen] : default;
        if (caption.IsAlive())
            caption.text = shown.text ?? "";
        if (!icon.IsAlive())
            return;
        icon.sprite = shown.sprite;
        icon.IsEnabled = shown.sprite != null;
    }
}

public struct DropDownOption
{
    public string text;
    public Sprite? sprite;
}
