namespace Vantrel.Engine.Widgets;

/// <param name="Area">In pixels; on a canvas that stands in the scene in its own units, from its pivot.</param>
/// <param name="Clip">What the masks above leave of it.</param>
/// <param name="Color">With its control's tint and the opacity of all groups above.</param>
/// <param name="Scale">Of the parents: texts are drawn that much larger.</param>
public readonly record struct DrawItem(Graphic Graphic, Rect Area, Rect Clip, Color Color, float Scale);
