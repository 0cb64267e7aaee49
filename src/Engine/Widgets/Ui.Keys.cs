namespace Vantrel.Engine.Widgets;

// Return confirms, Escape leaves, Tab goes on: a key that a widget has used means nothing to the game behind it.
public sealed partial class Ui
{
    private void FollowKeys(InputState input)
    {
        if (input.WentDown(KeyCode.Tab) && (EditedField?.SceneObject ?? Navigated) is { } from)
        {
            input.Use(KeyCode.Tab);
            GoOn(from, input.IsHeld(KeyCode.LeftShift) || input.IsHeld(KeyCode.RightShift) ? -1 : 1);
        }
        if (input.WentDown(KeyCode.Return) && EditedField?.lineType != LineType.MultiLineNewline)
        {
            bool isOnButton = EditedField == null && Navigated?.Get<InputField>() == null;
            Press(KeyCode.Return, (isOnButton ? Navigated : null) ?? FindButton(static button => button.isDefault));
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

    /// <summary>To the next widget of the same window, and from the last one to the first.</summary>
    private void GoOn(SceneObject from, int step)
    {
        var ways = WindowOf(from).GetAllInChildren<Selectable>().Where(way => way.interactable && IsFree(way)).ToList();
        if (ways.Count == 0)
            return;
        int at = ways.FindIndex(way => way.SceneObject == from);
        var next = ways[(at + step + ways.Count) % ways.Count];
        EditedField?.EndEdit();
        Selected = next.SceneObject;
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

    /// <summary>Nothing lies over its middle.</summary>
    private bool IsFree(Selectable control) =>
        TopAt(Center(control.SceneObject))?.GetInParents<Selectable>() == control;
}
