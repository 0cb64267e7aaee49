namespace Vantrel.Game.Control;

/// <summary>For trying out layouts: clicks a button as soon as it begins.</summary>
public sealed class Zerv_AutoClickOnStuff : Zerv_AutoClickButton
{
    protected override void OnBegin() => PushTheButton();
}
