namespace Vantrel.Game.UI;

/// <summary>Plays the click sound for the control on the same object, and for a button also the hover sound.</summary>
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
