namespace Vantrel.Game.UI;

/// <summary>
/// A sign for one thing of the world: over its head, as a child of the entity, or on the screen for what is targeted. It goes on
/// while it can't be seen, since only its canvas is switched off.
/// </summary>
public abstract class UIBaseGameEntity<T> : UISelectionEntry<T?> where T : BaseGameEntity
{
    /// <summary>{0}: the title.</summary>
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyTitleB = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextTitleB;
    public Visibility visibility;

    /// <summary>From the player's character, in the first two ways of <see cref="Visibility"/>.</summary>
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

    /// <summary>False hides it from everybody.</summary>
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

    protected override void UpdateUI() => CacheCanvas.IsEnabled = ValidateToUpdateUI() && IsInSight();

    /// <summary>In every frame in which it is seen. It counts as selected while the player targets its entity.</summary>
    protected virtual void UpdateTexts()
    {
        IsSelected = Data != null && BasePlayerCharacterController.Singleton?.SelectedEntity == Data;
        ShowTitle(uiTextTitle, ref title, formatKeyTitle, ShownName.Of(Data, Data?.Title));
        // Players write it: the name of a guild, or that of whom a creature serves.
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

    private bool IsNear(BaseGameEntity player) =>
        Vector3.Distance(player.Transform.Position, Data!.Transform.Position) <= visibleDistance;
}

/// <summary>Of people to talk to, drops and vehicles, on the screen.</summary>
public class UIBaseGameEntity : UIBaseGameEntity<BaseGameEntity>;

/// <summary>Over the head of somebody to talk to.</summary>
public class UINpcEntity : UIBaseGameEntity<NpcEntity>;
