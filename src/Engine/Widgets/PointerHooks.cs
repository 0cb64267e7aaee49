namespace Vantrel.Engine.Widgets;

/// <summary>The kinds of pointer events, named like their handler methods.</summary>
[Flags]
internal enum PointerHooks
{
    None = 0,
    OnPointerDown = 1,
    OnPointerUp = 2,
    OnPointerClick = 4,
    OnBeginDrag = 8,
    OnDrag = 16,
    OnEndDrag = 32,
    OnDrop = 64,
}
