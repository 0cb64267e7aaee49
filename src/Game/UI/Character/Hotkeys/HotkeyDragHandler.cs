namespace Vantrel.Game.UI;

/// <summary>
/// Drags a skill or an item out of a list or a hotkey slot. A slot is cleared if no drop handler accepts it.
/// </summary>
public abstract class HotkeyDragHandler<TUI> : UIDragHandler where TUI : UIBase
{
    /// <summary>The entry on the same object, whatever list it is in.</summary>
    public TUI? CacheUI => field ??= SceneObject.Get<TUI>();

    /// <summary>The slot that it is dragged out of.</summary>
    public UICharacterHotkey? uiCharacterHotkey { get; private set; }

    public virtual void SetupForHotkey(UICharacterHotkey uiCharacterHotkey) => this.uiCharacterHotkey = uiCharacterHotkey;

    protected override void OnBegin()
    {
        base.OnBegin();
        rootTransform = CacheUI?.CacheRoot.Transform;
    }

    protected override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        if (!isDropped && CanDrag)
            OnNobodyTook(pointer);
    }

    protected virtual void OnNobodyTook(PointerEvent pointer)
    {
        if (uiCharacterHotkey != null)
            BasePlayerCharacterController.OwningCharacter?.UnAssignHotkey(uiCharacterHotkey.hotkeyId);
    }
}
