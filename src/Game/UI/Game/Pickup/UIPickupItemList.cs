namespace Vantrel.Game.UI;

/// <summary>
/// The item drops in reach. Each record's id is its drop's object id. While it is used the list keeps its size: clicks on
/// one place, whichever it is, go on taking things, and a quick one after the last doesn't end in the world.
/// </summary>
public class UIPickupItemList : UICharacterItems
{
    /// <summary>Seconds from a click to the end of its use, unless the pointer still rests on what is left.</summary>
    private const double USE_DURATION = 1;

    /// <summary>Selecting an entry picks it up at once.</summary>
    public bool pickUpOnSelect;

    private double usedUntil;
    private bool isNavigated;
    private int mostWhileUsed;

    private int Count => CacheItemSelectionManager.Count;

    /// <summary>Its height can be fixed if it has one.</summary>
    private LayoutItem? Places => uiContainer?.SceneObject.Get<LayoutItem>();

    public override void UpdateData(ICharacterData? character, IList<CharacterItem>? characterItems)
    {
        base.UpdateData(character, characterItems);
        for (int i = 0; i < Count; i++)
            CacheItemSelectionManager.Get(i)!.IsOnGround = true;
        if (Count > mostWhileUsed)
            Places?.size = Vector2.Zero;
        // The row that a gamepad has pressed may be gone, and the next press would go to the game.
        if (isNavigated && World.Ui.Selected?.ActiveInHierarchy != true)
            World.Ui.SelectFirst(SceneObject);
        Appear();
    }

    public void OnClickPickUpSelectedItem()
    {
        if (uint.TryParse(CacheItemSelectionManager.SelectedUI?.RecordId, out uint objectId))
            BasePlayerCharacterController.OwningCharacter?.CallServerPickupItem(objectId);
    }

    public void OnClickPickupNearbyItems()
    {
        Use();
        if (Count > 0)
            BasePlayerCharacterController.OwningCharacter?.CallServerPickupNearbyItems();
    }

    /// <summary>For clicks where a thing has lain until a moment ago: they take the nearest.</summary>
    public void OnClickPlaces()
    {
        if (usedUntil == 0)
            return;
        Use();
        CacheItemSelectionManager.Select(0);
    }

    protected override void OnSelectCharacterItem(UICharacterItem ui)
    {
        base.OnSelectCharacterItem(ui);
        if (!pickUpOnSelect)
            return;
        Use();
        OnClickPickUpSelectedItem();
        // A refill would select the entry again and repeat a pick-up that the server has refused.
        CacheItemSelectionManager.DeselectSelectedUI();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (usedUntil == 0 || World.RealTime < usedUntil)
            return;
        isNavigated = false;
        if (Count > 0 && uiContainer!.SceneObject.GetOrAdd<RectTransform>().Contains(World.Input.Pointer))
            return;
        (usedUntil, mostWhileUsed) = (0, 0);
        Places?.size = Vector2.Zero;
        Appear();
    }

    private void Use()
    {
        // Clicks where it can't be seen don't keep it open, or whoever clicks on the ground there could never walk.
        if (Count == 0)
            return;
        (usedUntil, isNavigated) = (World.RealTime + USE_DURATION, World.Ui.IsNavigating);
        mostWhileUsed = Math.Max(mostWhileUsed, Count);
        Places?.size = new Vector2(0, uiContainer!.SceneObject.GetOrAdd<RectTransform>().Size.Y);
    }

    /// <summary>An empty list that is still used can't be seen.</summary>
    private void Appear()
    {
        bool isEmpty = Count == 0;
        SceneObject.GetOrAdd<OpacityGroup>().alpha = isEmpty ? 0 : 1;
        if (IsVisible() == (isEmpty && usedUntil == 0))
            Toggle();
    }
}
