namespace Vantrel.Game.Control;

/// <summary>For trying out layouts: logs that an event has fired.</summary>
public sealed class Zerv_Helper_Message : Component
{
    public void Message() => Log.Info(this, "CLICK!");
}
