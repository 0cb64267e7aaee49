using System.Collections.Concurrent;
using System.Reflection;

namespace Vantrel.Engine.Widgets;

/// <summary>Dispatches pointer events to all widgets of an object that override the event's method.</summary>
internal static class PointerHandlers
{
    private static readonly ConcurrentDictionary<Type, PointerHooks> Known = new();

    /// <summary>The nearest object, from this one upwards, that handles one of the events.</summary>
    public static SceneObject? Find(SceneObject? from, PointerHooks hooks)
    {
        for (var holder = from; holder != null; holder = holder.Parent)
        {
            if (Handles(holder, hooks))
                return holder;
        }
        return null;
    }

    public static bool Handles(SceneObject holder, PointerHooks hooks)
    {
        foreach (var component in holder.ComponentList)
        {
            if (component is Widget { IsActivated: true } widget && (Of(widget) & hooks) != 0)
                return true;
        }
        return false;
    }

    public static void Send(SceneObject? to, PointerHooks hook, PointerEvent pointer)
    {
        // Handlers may add components meanwhile.
        for (int i = 0; i < to?.ComponentList.Count; i++)
        {
            if (to.ComponentList[i] is not Widget widget || (Of(widget) & hook) == 0)
                continue;
            try
            {
                Call(widget, hook, pointer);
            }
            catch (Exception fault)
            {
                Log.Exception(widget, fault);
            }
        }
    }

    private static PointerHooks Of(Widget widget) => Known.GetOrAdd(widget.GetType(), static type =>
    {
        var hooks = PointerHooks.None;
        foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (method.DeclaringType != typeof(Widget) && Enum.TryParse<PointerHooks>(method.Name, out var hook))
                hooks |= hook;
        }
        return hooks;
    });

    private static void Call(Widget widget, PointerHooks hook, PointerEvent pointer)
    {
        switch (hook)
        {
            case PointerHooks.OnPointerDown:
                widget.OnPointerDown(pointer);
                break;
            case PointerHooks.OnPointerUp:
                widget.OnPointerUp(pointer);
                break;
            case PointerHooks.OnPointerClick:
                widget.OnPointerClick(pointer);
                break;
            case PointerHooks.OnBeginDrag:
                widget.OnBeginDrag(pointer);
                break;
            case PointerHooks.OnDrag:
                widget.OnDrag(pointer);
                break;
            case PointerHooks.OnEndDrag when pointer.IsCut:
                widget.OnDragCut(pointer);
                break;
            case PointerHooks.OnEndDrag:
                widget.OnEndDrag(pointer);
                break;
            case PointerHooks.OnDrop:
                widget.OnDrop(pointer);
                break;
        }
    }
}
