namespace Vantrel.Game.UI;

/// <summary>While an object with this mark is active, the shooter controller rests and frees the cursor.</summary>
public sealed class UIBlockController : Component
{
    /// <summary>Asked every frame, so they are counted as they come and go.</summary>
    public static bool IsAnyActive => World.Current.Get<Counter>().Active > 0;

    protected override void OnActivated() => World.Get<Counter>().Active++;

    protected override void OnDeactivated() => World.Get<Counter>().Active--;

    private sealed class Counter
    {
        public int Active { get; set; }
    }
}
