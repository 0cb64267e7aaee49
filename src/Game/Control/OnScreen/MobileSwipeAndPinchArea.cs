namespace Vantrel.Game.Control;

/// <summary>Makes its object both a swipe area and a pinch area.</summary>
public class MobileSwipeAndPinchArea : Component, IMobileInputArea
{
    protected override void OnCreate()
    {
        SceneObject.GetOrAdd<MobileSwipeArea>();
        SceneObject.GetOrAdd<MobilePinchArea>();
    }
}
