namespace Vantrel.Game.UI;

/// <summary>Moves a dead player's respawn button out of the way of open windows.</summary>
public sealed class UIDeathNotice : Component
{
    private const float MARGIN = 16;

    public RectTransform? box;

    /// <summary>The part of the screen in which the box stands unless a window covers it.</summary>
    public RectTransform? home;

    // Hidden while the menu is open, which has a veil of its own and leaves no room for many words.
    public SceneObject? veil;
    public SceneObject? description;
    public UIBase? menu;

    /// <summary>Pages of the menu that need the whole screen.</summary>
    public List<SceneObject?> menuPages = [];

    protected override void OnFrame()
    {
        bool isMenuOpen = menu?.IsVisible() == true;
        veil?.SetActive(!isMenuOpen);
        description?.SetActive(!isMenuOpen);
        if (isMenuOpen)
        {
            bool isPageOpen = menuPages.Exists(static page => page?.IsActive == true);
            if (isPageOpen != menu!.CacheRoot.SiblingIndex > SceneObject.SiblingIndex)
                (isPageOpen ? menu.CacheRoot : SceneObject).MoveToLast();
        }
        bool isLow = !isMenuOpen && home.IsAlive() && SharedPlace.AnyCovers(home);
        if (box == null)
            return;
        box.anchorMin = box.anchorMax = box.pivot = new Vector2(0.5f, isLow ? 0 : 1);
        box.anchoredPosition = new Vector2(0, isLow ? MARGIN : -MARGIN);
    }
}
