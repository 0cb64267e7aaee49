using System.Runtime.InteropServices;

namespace Vantrel.Engine.Physics;

/// <summary>
/// Tracks which colliders are in which trigger. The physics libraries don't report kinematic overlaps, so each trigger is
/// queried after every step and compared with the previous result.
/// </summary>
/// <param name="hooks">The hooks that <paramref name="notify"/> calls.</param>
/// <param name="search">Fills in all that overlap a trigger.</param>
/// <param name="notify">Calls a zone hook: with the component, the other collider, and whether it enters or exits.</param>
internal sealed class Zones(
    Hooks hooks, Action<ColliderEntry, List<ColliderEntry>> search, Action<Component, AnyCollider, bool> notify)
{
    private readonly List<ColliderEntry> triggers = [];
    private readonly List<ColliderEntry> found = [];
    private readonly Dictionary<Pair, int> inside = [];
    private readonly List<Pair> entered = [];
    private readonly List<Pair> left = [];
    private readonly List<Component> listeners = [];
    private int step;

    /// <summary>Registers or unregisters a collider as a trigger.</summary>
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
            // Water has no listener of its own but is always tested: swimmers listen for it.
            if (!trigger.HasListener(hooks) && trigger.Object.Layer != BuiltInLayers.WATER)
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
        // The lists are completed before any hook runs, since hooks change the world.
        foreach (var pair in left)
        {
            inside.Remove(pair);
            Notify(pair, isEnter: false);
        }
        foreach (var pair in entered)
        {
            if (!pair.A.Collider.IsGone && !pair.B.Collider.IsGone)
                Notify(pair, isEnter: true);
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

    private void Notify(Pair pair, bool isEnter)
    {
        Notify(pair.A, pair.B, isEnter);
        Notify(pair.B, pair.A, isEnter);
    }

    private void Notify(ColliderEntry side, ColliderEntry other, bool isEnter)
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
                notify(listener, other.Collider, isEnter);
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
