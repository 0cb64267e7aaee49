namespace Vantrel.Game.Control;

/// <summary>Clicks a button whenever its own object is shown or hidden.</summary>
public class ButtonActivator : Component
{
    public Button? thisBtn;

    public void PushButton() => thisBtn?.onClick.Invoke();

    protected override void OnActivated() => PushButton();

    protected override void OnDeactivated() => PushButton();
}
