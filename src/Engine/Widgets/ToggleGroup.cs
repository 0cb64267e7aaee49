namespace Vantrel.Engine.Widgets;

/// <summary>
/// Turning one on turns the others off first, with their events. Only code can turn the last one off.
/// </summary>
public sealed class ToggleGroup : Component
{
    internal List<Toggle> Members { get; } = [];

    internal void TurnOffOthers(Toggle chosen)
    {
        foreach (var member in Members.ToArray())
        {
            if (member != chosen)
                member.isOn = false;
        }
    }
}
