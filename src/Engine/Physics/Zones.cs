using System.Runtime.InteropServices;

namespace Vantrel.Engine.Physics;

/// <summary>
/// Who is in which trigger. The physics libraries tell nothing of things that only code moves, so each trigger is searched
/// after every step and compared with what it held before.
/// </summary>
/// <param name="hooks">Those that <paramref name="tell"/> calls.</param>
/// <param name="search">Fills in all that overlap a trigger.</param>
/// <param name="tell">A component, the collider on the other side, and whether it comes or goes.</param>
internal sealed class Zones(
    Hooks hooks, Action<ColliderEntry, List<ColliderEntry>> search, Action<Component, AnyCollider, bool> tell)
{
    private readonly List<ColliderEntry> triggers = [];
    private readonly List<ColliderEntry> found = [];
    private readonly Dictionary<Pair, int> inside = [];
    private readonly List<Pair> entered = [];
    private readonly List<Pair> left = [];
    private readonly List<Component> listeners = [];
    private int step;

    /// <summary>A collider may have become a trigger, or none.</summary>
    public void Refresh(ColliderEntry entry, bool isTrigger)
    {
        if (entry.IsZone == isTrigger)
            return;
        entry.IsZone = isTrigger;
        if (isTrigger)
            triggers.Add(entry);
        else
            triggers.Remove(entry);
    }

    public void Step()
    {
        step++;
        foreach (var trigger in triggers)
        {
            // Whoever swims listens to the water, which has nobody to listen for it.
            if (!trigger.IsHeard(hooks) && trigger.Object.Layer != BuiltInLayers.WATER)
                continue;
            found.Clear();
            search(trigger, found);
            foreach (var other in found)
                Note(trigger.Id < other.Id ? new Pair(trigger, other) : new Pair(other, trigger));
        }
        foreach (var (pair, seen) in inside)
        {
            if (seen != step)
                left.Add(pair);
        }
        // The lists are complete before anybody hears of them, since hooks change the world.
        foreach (var pair in left)
        {
            inside.Remove(pair);
            Tell(pair, isEnter: false);
        }
        foreach (var pair in entered)
        {
            if (!pair.A.Collider.IsGone && !pair.B.Collider.IsGone)
                Tell(pair, isEnter: true);
            else
                inside.Remove(pair);
        }
        left.Clear();
        entered.Clear();
    }

    private void Note(Pair pair)
    {
        ref int seen = ref CollectionsMarshal.GetValueRefOrAddDefault(inside, pair, out bool wasInside);
        seen = step;
        if (!wasInside)
            entered.Add(pair);
    }

    private void Tell(Pair pair, bool isEnter)
    {
        Tell(pair.A, pair.B, isEnter);
        Tell(pair.B, pair.A, isEnter);
    }

    private void Tell(ColliderEntry side, ColliderEntry other, bool isEnter)
    {
        if (side.Collider.IsGone)
            return;
        listeners.Clear();
        listeners.AddRange(side.Object.Components);
        if (side.Carrier is { IsGone: false } carrier && carrier.SceneObject != side.Object)
            listeners.AddRange(carrier.SceneObject.Components);
        foreach (var listener in listeners)
        {
            if (listener.IsGone || (ComponentType.Of(listener).Hooks & hooks) == 0)
                continue;
            try
            {
                tell(listener, other.Collider, isEnter);
            }
            catch (Exception fault)
            {
                Log.Exception(listener, fault);
            }
        }
    }

    private readonly record struct Pair(ColliderEntry A, ColliderEntry B, int LifeA, int LifeB)
    {
        public Pair(ColliderEntry a, ColliderEntry b) : this(a, b, a.Life, b.Life) { }
    }
}
