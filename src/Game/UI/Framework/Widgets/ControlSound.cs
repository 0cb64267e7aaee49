namespace Vantrel.Game.UI;

/// <summary>Lets the control beside it be heard when it is pressed, and a button also when the pointer comes.</summary>
public sealed class ControlSound : Widget
{
    protected override void OnCreate()
    {
        if (SceneObject.Get<Button>() is { } button)
            button.onHover.Add(static () => UISceneGlobal.Singleton?.controlSounds?.HoverOverButtonSoundFX());
    }

    protected override void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == KeyCode.Mouse0 && SceneObject.Get<Selectable>() is { interactable: true })
            UISceneGlobal.Singleton?.controlSounds?.ClickButtonSoundFX();
    }
}
