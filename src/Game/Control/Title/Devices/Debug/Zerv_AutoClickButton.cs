namespace Vantrel.Game.Control;

/// <summary>For trying out layouts: clicks a button when an event calls it.</summary>
public class Zerv_AutoClickButton : Component
{
    public Button? thisButton;

    public void PushTheButton()
    {
        thisButton?.onClick.Invoke();
        Log.Info(this, "I PUSHED THE BUTTON!");
    }
}
