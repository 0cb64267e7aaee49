namespace Vantrel.Engine.Widgets;

/// <param name="Area">In pixels; on a world canvas in the canvas's own units, from its pivot.</param>
/// <param name="Clip">The clip rectangle of the masks above it.</param>
/// <param name="Color">With its control's tint and the opacity of all groups above.</param>
/// <param name="Scale">The parents' scale, by which texts are enlarged.</param>
public readonly record struct DrawItem(Graphic Graphic, Rect Area, Rect Clip, Color Color, float Scale);
