namespace Vantrel.Game.UI;

/// <summary>The drop target of one item slot.</summary>
public abstract class ItemSlotDropHandler : UIDropHandler
{
    /// <summary>The one on the same object when unset.</summary>
    public UICharacterItem? uiCharacterItem;

    protected override void OnBegin()
    {
        base.OnBegin();
        uiCharacterItem ??= SceneObject.Get<UICharacterItem>();
    }

    protected sealed override bool Take(UIDragHandler drag)
    {
        if (uiCharacterItem != null)
            return Take(drag, uiCharacterItem);
        Log.Warning(this, $"[{GetType().Name}] `uicharacterItem` is empty");
        return false;
    }

    protected abstract bool Take(UIDragHandler drag, UICharacterItem slot);
}
