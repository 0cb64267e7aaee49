namespace Vantrel.Engine.Widgets;

public sealed class Slider : Selectable
{
    public ContentEvent<float> onValueChanged = new();

    private float position;

    [Authored] public float min { get; set; }
    [Authored] public float max { get; set; } = 1;

    /// <summary>Kept between the ends.</summary>
    [Authored]
    public float value
    {
        get => IsReady ? Math.Clamp(position, min, MathF.Max(min, max)) : position;
        set
        {
            float before = this.value;
            SetQuietly(value);
            if (IsReady && this.value != before)
                onValueChanged.Invoke(this.value);
        }
    }

    /// <summary>Its parent is the track.</summary>
    [Authored] public RectTransform? handle { get; set; }
    [Authored] public Image? filled { get; set; }

    private float Share => max > min ? (value - min) / (max - min) : 0;

    public void SetQuietly(float value)
    {
        position = float.IsNaN(value) ? min : value;
        ShowValue();
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        ShowValue();
    }

    protected internal override void OnPointerDown(PointerEvent pointer) => Follow(pointer);

    protected internal override void OnDrag(PointerEvent pointer) => Follow(pointer);

    private void Follow(PointerEvent pointer)
    {
        var track = handle.IsAlive() && handle.Parent is { } parent ? parent : Rect;
        if (!Takes(pointer) || track.Size.X <= 0)
            return;
        float share = track.Transform.ToLocal(new Vector3(pointer.Position, 0)).X / track.Size.X + track.pivot.X;
        value = min + Math.Clamp(share, 0, 1) * (max - min);
    }

    private void ShowValue()
    {
        if (!IsReady)
            return;
        if (handle.IsAlive())
        {
            handle.anchorMin = handle.anchorMin with { X = Share };
            handle.anchorMax = handle.anchorMax with { X = Share };
        }
        if (filled.IsAlive())
            filled.fill = Share;
    }
}
