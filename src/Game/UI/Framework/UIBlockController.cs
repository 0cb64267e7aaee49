namespace Vantrel.Game.UI;

/// <summary>
/// While an object with this component is active, the shooter controller ignores input and frees the cursor.
/// </summary>
public sealed class UIBlockController : Component
{
    /// <summary>Read every frame, so the instances are counted on activation instead of searched for.</summary>
    public static bool IsAnyActive => World.Current.Get<Counter>().Active > 0;

    protected override void OnActivated() => World.Get<Counter>().Active++;

    protected override void OnDeactivated() => World.Get<Counter>().Active--;

    private sealed class Counter
    {
        public int Active { get; set; }
    }
}
