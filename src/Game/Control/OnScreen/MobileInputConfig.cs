namespace Vantrel.Game.Control;

/// <summary>
/// Keeps the place, size and opacity that the player chose for an on-screen control, and lets it be dragged in edit mode.
/// </summary>
public class MobileInputConfig : Widget
{
    public const string KEY_X = "_X";
    public const string KEY_Y = "_Y";
    public const string KEY_SCALE = "_SCALE";
    public const string KEY_ALPHA = "_ALPHA";

    /// <summary>Controls with the same key share one stored layout.</summary>
    public string saveKey = "_ANY_KEY_NAME_";

    /// <summary>The anchored position while none is stored.</summary>
    public Vector2 defaultPosition;
    public float defaultScale = 1;
    public float minScale = 0.1f;
    public float maxScale = 2;
    public float defaultAlpha = 1;
    public float minAlpha = 0.1f;
    public float maxAlpha = 1;

    /// <summary>Outside of it nothing is dragged, saved or reset.</summary>
    public bool isEditMode;

    /// <summary>Stores the position when a drag ends.</summary>
    public bool autoSave;

    private Vector2 lastMousePosition;

    public event Action<Vector3>? onLoadPosition;
    public event Action<Vector3>? onSavePosition;
    public event Action<float>? onLoadScale;
    public event Action<float>? onSaveScale;
    public event Action<float>? onLoadAlpha;
    public event Action<float>? onSaveAlpha;

    public string SaveKeyX => saveKey + KEY_X;

    public string SaveKeyY => saveKey + KEY_Y;

    public string SaveKeyScale => saveKey + KEY_SCALE;

    public string SaveKeyAlpha => saveKey + KEY_ALPHA;

    public Vector2 SavedPosition
    {
        get => new(World.Preferences.GetFloat(SaveKeyX, defaultPosition.X),
            World.Preferences.GetFloat(SaveKeyY, defaultPosition.Y));
        set
        {
            World.Preferences.SetFloat(SaveKeyX, value.X);
            Store(SaveKeyY, value.Y);
        }
    }

    public float SavedScale
    {
        get => World.Preferences.GetFloat(SaveKeyScale, defaultScale);
        set => Store(SaveKeyScale, value);
    }

    public float SavedAlpha
    {
        get => World.Preferences.GetFloat(SaveKeyAlpha, defaultAlpha);
        set => Store(SaveKeyAlpha, value);
    }

    public Vector2 CurrentPosition
    {
        get => Rect.anchoredPosition;
        set => Rect.anchoredPosition = value;
    }

    public float CurrentScale
    {
        get => Transform.LocalScale.X;
        set => Transform.LocalScale = new Vector3(value);
    }

    /// <summary>The player's choice. A control on the same object is shown with less in some states.</summary>
    public float CurrentAlpha
    {
        get;
        set => field = CanvasGroup.alpha = value;
    } = 1;

    public OpacityGroup CanvasGroup => SceneObject.GetOrAdd<OpacityGroup>();

    public void LoadPosition()
    {
        CurrentPosition = SavedPosition;
        onLoadPosition?.Invoke(new Vector3(CurrentPosition, 0));
    }

    public void LoadScale()
    {
        CurrentScale = SavedScale;
        onLoadScale?.Invoke(CurrentScale);
    }

    public void LoadAlpha()
    {
        CurrentAlpha = SavedAlpha;
        onLoadAlpha?.Invoke(CurrentAlpha);
    }

    public void SavePosition()
    {
        if (!isEditMode)
            return;
        SavedPosition = CurrentPosition;
        onSavePosition?.Invoke(new Vector3(CurrentPosition, 0));
    }

    public void SaveScale()
    {
        if (!isEditMode)
            return;
        SavedScale = CurrentScale;
        onSaveScale?.Invoke(CurrentScale);
    }

    public void SaveAlpha()
    {
        if (!isEditMode)
            return;
        SavedAlpha = CurrentAlpha;
        onSaveAlpha?.Invoke(CurrentAlpha);
    }

    public void ResetPosition()
    {
        if (isEditMode)
            CurrentPosition = defaultPosition;
    }

    public void ResetScale()
    {
        if (isEditMode)
            CurrentScale = defaultScale;
    }

    public void ResetAlpha()
    {
        if (isEditMode)
            CurrentAlpha = defaultAlpha;
    }

    public void SetScale(float amount) => CurrentScale = Math.Clamp(amount, minScale, maxScale);

    public void SetAlpha(float amount) => CurrentAlpha = Math.Clamp(amount, minAlpha, maxAlpha);

    internal void Load()
    {
        LoadPosition();
        LoadScale();
        LoadAlpha();
    }

    protected override void OnActivated() => Load();

    protected override void OnPointerDown(PointerEvent pointer)
    {
        if (!isEditMode)
            return;
        lastMousePosition = pointer.Position;
        World.FindAll<MobileInputConfigManager>().FirstOrDefault()?.SelectMobileInput(this);
    }

    /// <summary>
    /// Moves from the first pixel: handling the drag's begin would delay a stick on the same object by the 10-pixel
    /// threshold.
    /// </summary>
    protected override void OnDrag(PointerEvent pointer)
    {
        if (!isEditMode)
            return;
        Transform.Position += new Vector3(pointer.Position - lastMousePosition, 0);
        lastMousePosition = pointer.Position;
    }

    protected override void OnEndDrag(PointerEvent pointer)
    {
        if (autoSave)
            SavePosition();
    }

    private void Store(string key, float value)
    {
        World.Preferences.SetFloat(key, value);
        World.Preferences.Flush();
    }
}
