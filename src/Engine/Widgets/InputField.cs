namespace Vantrel.Engine.Widgets;

/// <summary>An editable text. Markup in it is shown literally.</summary>
public sealed class InputField : Selectable
{
    private const char MASK = '•';

    /// <summary>For fields without a limit: somebody may paste a whole book by mistake.</summary>
    private const int LONGEST_TEXT = 10_000;

    /// <summary>Also when code sets another text.</summary>
    public ContentEvent<string> onValueChanged = new();

    private readonly TextCursor cursor = new();
    private string value = "";

    /// <summary>Set by code, and neither pressed nor changed by the player since.</summary>
    private bool isProposed;

    [Authored]
    public string text
    {
        get => value;
        set
        {
            value ??= "";
            isProposed = true;
            if (this.value == value)
                return;
            this.value = value;
            cursor.MoveTo(value.Length, value, false);
            Show();
            if (IsReady)
                onValueChanged.Invoke(value);
        }
    }

    /// <summary>0 for no limit. The limit and the content type filter only typed input.</summary>
    [Authored] public int characterLimit { get; set; }

    [Authored]
    public ContentType contentType
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    [Authored]
    public InputType inputType
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    [Authored] public LineType lineType { get; set; }

    /// <summary>Takes the focus when it appears, with its text selected.</summary>
    [Authored] public bool editsWhenShown { get; set; }

    /// <summary>Scrolls sideways when too long, so it belongs under a mask.</summary>
    [Authored] public Text? shown { get; set; }
    [Authored] public Text? placeholder { get; set; }

    public bool IsEdited => World.Ui.EditedField == this;

    private protected override bool IsMarked => IsEdited || base.IsMarked;

    /// <summary>Its first press selects it, so that typing replaces it. Names and addresses are rather corrected.</summary>
    private bool IsProposedNumber => isProposed && contentType is ContentType.IntegerNumber or ContentType.DecimalNumber;

    private bool IsMasked => contentType is ContentType.Password or ContentType.Pin || inputType == InputType.Password;

    public void BeginEdit()
    {
        if (IsEdited || !interactable || !SceneObject.ActiveInHierarchy)
            return;
        World.Ui.EditedField?.EndEdit();
        World.Ui.EditedField = this;
        cursor.MoveTo(0, text, false);
        cursor.MoveTo(text.Length, text, select: IsProposedNumber);
        Show();
        ShowState();
    }

    public void EndEdit()
    {
        if (!IsEdited)
            return;
        World.Ui.EditedField = null;
        cursor.Hide();
        Show();
        ShowState();
    }

    /// <summary>Begins editing with all text selected.</summary>
    public void EditAll()
    {
        BeginEdit();
        MoveToStart(false);
        MoveToEnd(true);
    }

    /// <param name="select">Extends the selection instead of moving the caret alone.</param>
    public void MoveToStart(bool select) => Move(0, select);

    public void MoveToEnd(bool select) => Move(text.Length, select);

    /// <summary>Replaces the selection, as far as content type and limit allow.</summary>
    public void Type(string typed)
    {
        string before = text[..cursor.From], after = text[cursor.To..], kept = "";
        int room = Math.Max(0, (characterLimit > 0 ? characterLimit : LONGEST_TEXT) - before.Length - after.Length);
        foreach (char letter in typed)
        {
            if (kept.Length > room)
                break;
            if (TypingFilter.Accepts(contentType, lineType, before + kept, letter, after))
                kept += letter;
        }
        if (kept.Length > room)
            kept = kept[..(room > 0 && char.IsHighSurrogate(kept[room - 1]) ? room - 1 : room)];
        if (kept.Length > 0)
            Replace(cursor.From, cursor.To, kept);
    }

    internal void EraseBack() => Erase(TextCursor.Before(text, cursor.From));

    /// <summary>Once a frame while it is edited.</summary>
    internal void Edit(InputState input, KeyRepeat keys)
    {
        int first = input.TypedBeforeBackspace;
        if (first > 0)
            Type(input.Typed[..first]);
        bool select = input.IsHeld(KeyCode.LeftShift) || input.IsHeld(KeyCode.RightShift);
        if (input.IsHeld(KeyCode.LeftControl) || input.IsHeld(KeyCode.RightControl))
            UseClipboard(input);
        if (lineType == LineType.MultiLineNewline && keys.Comes(KeyCode.Return))
            Type("\n");
        if (keys.Comes(KeyCode.Backspace))
            EraseBack();
        if (first < input.Typed.Length)
            Type(input.Typed[first..]);
        if (keys.Comes(KeyCode.Delete))
            Erase(TextCursor.After(text, cursor.To));
        if (keys.Comes(KeyCode.Left))
            Move(cursor.HasSelection && !select ? cursor.From : TextCursor.Before(text, cursor.At), select);
        if (keys.Comes(KeyCode.Right))
            Move(cursor.HasSelection && !select ? cursor.To : TextCursor.After(text, cursor.At), select);
        if (keys.Comes(KeyCode.Up) && shown.IsAlive())
            Move(TextCursor.OnOtherLine(shown.Layout, cursor.At, -1), select);
        if (keys.Comes(KeyCode.Down) && shown.IsAlive())
            Move(TextCursor.OnOtherLine(shown.Layout, cursor.At, 1), select);
        if (input.WentDown(KeyCode.Home))
            MoveToStart(select);
        if (input.WentDown(KeyCode.End))
            MoveToEnd(select);
        if (IsEdited)
            cursor.Blink(World.RealTime);
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        Show();
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        if (editsWhenShown)
            EditAll();
    }

    protected internal override void OnDeactivated()
    {
        base.OnDeactivated();
        EndEdit();
    }

    protected internal override void OnPointerDown(PointerEvent pointer)
    {
        if (!Takes(pointer))
            return;
        BeginEdit();
        if (IsProposedNumber)
            EditAll();
        else
            Point(pointer, false);
    }

    protected internal override void OnDrag(PointerEvent pointer)
    {
        // A thumb drifts during its tap.
        if (IsEdited && !IsProposedNumber)
            Point(pointer, true);
    }

    protected internal override void OnPointerUp(PointerEvent pointer) => isProposed = false;

    private void Point(PointerEvent pointer, bool select)
    {
        if (!shown.IsAlive())
            return;
        var at = shown.Transform.ToLocal(new Vector3(pointer.Position, 0));
        var size = shown.Rect.Size;
        Move(TextCursor.IndexAt(shown, new Vector2(at.X, at.Y) + shown.Rect.pivot * size), select);
    }

    private void UseClipboard(InputState input)
    {
        var ui = World.Ui;
        if (input.WentDown(KeyCode.A))
            EditAll();
        bool cuts = input.WentDown(KeyCode.X);
        if ((cuts || input.WentDown(KeyCode.C)) && cursor.HasSelection && !IsMasked)
        {
            ui.WriteClipboard(text[cursor.From..cursor.To]);
            if (cuts)
                Replace(cursor.From, cursor.To, "");
        }
        if (input.WentDown(KeyCode.V))
            Type(ui.ReadClipboard().ReplaceLineEndings("\n"));
    }

    /// <param name="to">Where the erasing ends when nothing is selected.</param>
    private void Erase(int to)
    {
        if (cursor.HasSelection)
            Replace(cursor.From, cursor.To, "");
        else
            Replace(Math.Min(to, cursor.At), Math.Max(to, cursor.At), "");
    }

    private void Replace(int from, int to, string by)
    {
        string next = text[..from] + by + text[to..];
        bool isChanged = next != text;
        (value, isProposed) = (next, false);
        // Also where a 1 was typed over a selected 1: the next digit belongs behind it.
        cursor.MoveTo(from + by.Length, next, false);
        Show();
        if (isChanged)
            onValueChanged.Invoke(next);
    }

    private void Move(int to, bool select)
    {
        cursor.MoveTo(to, text, select);
        Show();
    }

    private void Show()
    {
        if (!IsReady)
            return;
        if (placeholder.IsAlive())
            placeholder.IsEnabled = text.Length == 0;
        if (!shown.IsAlive())
            return;
        shown.markup = false;
        shown.text = IsMasked ? new string(MASK, text.Length) : text;
        if (IsEdited)
            cursor.ShowOn(shown, World.RealTime);
    }
}
