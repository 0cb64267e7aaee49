namespace Vantrel.Engine.Widgets;

// Return confirms, Escape cancels, Tab moves the focus. A key that a widget has consumed doesn't reach the game.
public sealed partial class Ui
{
    /// <summary>For Return and the gamepad's south button.</summary>
    private readonly PressGuard keyGuard;

    private void FollowKeys(InputState input)
    {
        if (input.WentDown(KeyCode.Tab) && (EditedField?.SceneObject ?? Navigated) is { } from)
        {
            input.Use(KeyCode.Tab);
            MoveFocus(from, input.IsHeld(KeyCode.LeftShift) || input.IsHeld(KeyCode.RightShift) ? -1 : 1);
        }
        if (input.WentDown(KeyCode.Return) && EditedField?.lineType != LineType.MultiLineNewline)
        {
            bool isOnButton = EditedField == null && Navigated?.Get<InputField>() == null;
            var pressed = (isOnButton ? Navigated : null) ?? FindButton(static button => button.isDefault);
            if (keyGuard.TryPressKey(pressed))
                Press(KeyCode.Return, pressed);
            else
                input.Use(KeyCode.Return);
        }
        if (!input.WentDown(KeyCode.Escape))
            return;
        if (FindButton(static button => button.isCancel) is { } cancel)
            Press(KeyCode.Escape, cancel);
        else if (EditedField != null)
        {
            input.Use(KeyCode.Escape);
            EditedField.EndEdit();
        }
    }

    private void Press(KeyCode key, SceneObject? widget)
    {
        if (widget == null)
            return;
        world.Input.Use(key);
        Click(widget);
    }

    /// <summary>Moves the focus to the next control of the same window, wrapping around.</summary>
    private void MoveFocus(SceneObject from, int step)
    {
        var candidates = WindowOf(from).GetAllInChildren<Selectable>()
            .Where(control => control.interactable && IsFree(control)).ToList();
        if (candidates.Count == 0)
            return;
        int at = candidates.FindIndex(control => control.SceneObject == from);
        var next = candidates[(at + step + candidates.Count) % candidates.Count];
        EditedField?.EndEdit();
        Selected = next.SceneObject;
        keyGuard.Follow(Center(next.SceneObject), next.SceneObject);
        (next as InputField)?.EditAll();
    }

    private static SceneObject WindowOf(SceneObject widget)
    {
        while (widget.Parent is { } holder && holder.Get<Canvas>() == null)
            widget = holder;
        return widget;
    }

    /// <summary>While the player types, other windows of the field's canvas don't get the key; dialogs over it do.</summary>
    private bool IsBesideEditedField(SceneObject widget)
    {
        if (EditedField == null)
            return false;
        var (edited, window) = (WindowOf(EditedField.SceneObject), WindowOf(widget));
        return window != edited && window.Parent == edited.Parent;
    }

    private SceneObject? FindButton(Predicate<Button> isMeant)
    {
        for (int i = ScreenCanvases.Count - 1; i >= 0; i--)
        {
            var targets = ScreenCanvases[i].Sheet.Targets;
            for (int j = targets.Count - 1; j >= 0; j--)
            {
                if (targets[j].Graphic.SceneObject.Get<Button>() is { interactable: true } button && isMeant(button)
                    && IsFree(button) && !IsBesideEditedField(button.SceneObject))
                    return button.SceneObject;
            }
        }
        return null;
    }

    /// <summary>Nothing covers its centre.</summary>
    private bool IsFree(Selectable control) =>
        TopAt(Center(control.SceneObject))?.GetInParents<Selectable>() == control;
}
