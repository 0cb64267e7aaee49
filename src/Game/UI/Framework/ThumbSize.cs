namespace Vantrel.Game.UI;

/// <summary>On a touch screen, makes a control large enough for a thumb. It grows round its middle.</summary>
public sealed class ThumbSize : Component
{
    /// <summary>In pixels.</summary>
    private const float LEAST = 44;

    protected override void OnCreate()
    {
        if (!InputManager.useMobileInputOnNonMobile)
            return;
        // In a list the width is the list's.
        if (SceneObject.Get<LayoutItem>() is { ignore: false } item)
        {
            item.size = item.size with { Y = MathF.Max(item.size.Y, LEAST) };
            return;
        }
        var rect = SceneObject.Get<RectTransform>()!;
        var growth = Vector2.Max(new Vector2(LEAST) - rect.sizeDelta, Vector2.Zero);
        rect.sizeDelta += growth;
        rect.anchoredPosition += (rect.pivot - new Vector2(0.5f)) * growth;
    }
}
