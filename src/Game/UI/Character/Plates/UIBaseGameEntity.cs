namespace Vantrel.Game.UI;

/// <summary>
/// An entity's name plate: above it, as a child of the entity, or on the HUD for the target. It keeps updating while
/// hidden, since only its canvas is disabled.
/// </summary>
public abstract class UIBaseGameEntity<T> : UISelectionEntry<T?> where T : BaseGameEntity
{
    /// <summary>{0}: the title.</summary>
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyTitleB = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextTitleB;
    public Visibility visibility;

    /// <summary>The distance from the player's character up to which it is shown, unless always visible.</summary>
    public float visibleDistance = 30;

    private Canvas? canvas;
    private ShownValue<string> title;
    private ShownValue<string> titleB;

    public enum Visibility
    {
        VisibleWhenSelected = 0,
        VisibleWhenNearby = 1,
        AlwaysVisible = 2,
    }

    public Canvas CacheCanvas => canvas ??= SceneObject.GetOrAdd<Canvas>();

    protected static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    /// <summary>False hides the plate.</summary>
    protected virtual bool ValidateToUpdateUI() => Data.IsAlive() && OwningCharacter.IsAlive();

    protected override void OnCreate()
    {
        base.OnCreate();
        CacheCanvas.IsEnabled = false;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (CacheCanvas.IsEnabled)
            UpdateTexts();
    }

    protected override void UpdateData() { }

    protected override void UpdateUI() => CacheCanvas.IsEnabled = ValidateToUpdateUI() && IsInSight() && !IsBehindWall();

    /// <summary>Runs every frame while visible. The plate counts as selected while the player targets its entity.</summary>
    protected virtual void UpdateTexts()
    {
        IsSelected = Data != null && BasePlayerCharacterController.Singleton?.SelectedEntity == Data;
        ShowTitle(uiTextTitle, ref title, formatKeyTitle, ShownName.Of(Data, Data?.Title));
        // Escaped because it is player input: a guild's name, or the name of a summon's owner.
        ShowTitle(uiTextTitleB, ref titleB, formatKeyTitleB, Markup.Escape(Data?.TitleB));
    }

    private static void ShowTitle(TextWrapper? text, ref ShownValue<string> shown, UILocaleKeySetting format, string title)
    {
        if (!text.IsAlive() || !shown.Change(title))
            return;
        text.SetSceneObjectActive(title.Length > 0);
        text.text = format.Format(title);
    }

    private bool IsInSight()
    {
        var player = OwningCharacter!;
        if (player == Data)
            return true;
        return visibility switch
        {
            Visibility.AlwaysVisible => true,
            Visibility.VisibleWhenNearby => IsNear(player),
            _ => BasePlayerCharacterController.Singleton?.SelectedEntity is { } selected && selected.IsAlive()
                && selected.ObjectId == Data!.ObjectId && IsNear(player),
        };
    }

    /// <summary>
    /// A plate over a head is drawn over the whole scene, so walls have to be looked for. It stays as long as its place or
    /// the middle of the entity is in view: a stall hides nobody.
    /// </summary>
    private bool IsBehindWall() =>
        CacheCanvas is { kind: CanvasKind.World, isOverlay: true } && World.Rendering.MainCamera is { } camera
        && IsBlocked(camera.Transform.Position, Transform.Position)
        && IsBlocked(camera.Transform.Position, (Transform.Position + Data!.Transform.Position) / 2);

    private bool IsBlocked(Vector3 eye, Vector3 point)
    {
        // Metres past a post or a person that the search goes on.
        const float STEP = 0.1f;
        float distance = Vector3.Distance(eye, point);
        var direction = MathEx.Normalize(point - eye);
        int mask = GameInstance.Singleton.GetTargetLayerMask();
        float passed = 0;
        while (passed < distance && World.Physics.RaycastNearest(
            new Ray(eye + direction * passed, direction), distance - passed, out var hit, mask, TriggerMode.Ignore))
        {
            var entity = hit.Collider.SceneObject.GetInParents<BaseGameEntity>();
            if (entity == Data)
                return false;
            // A vehicle's collider is round its riders.
            if (entity is not VehicleEntity && !CameraEvasion.IsSlender(hit.Collider))
                return true;
            passed += hit.Distance + STEP;
        }
        return false;
    }

    private bool IsNear(BaseGameEntity player) =>
        Vector3.Distance(player.Transform.Position, Data!.Transform.Position) <= visibleDistance;
}

/// <summary>The target plate of NPCs, item drops and vehicles.</summary>
public class UIBaseGameEntity : UIBaseGameEntity<BaseGameEntity>;

/// <summary>The name plate above an NPC.</summary>
public class UINpcEntity : UIBaseGameEntity<NpcEntity>;
