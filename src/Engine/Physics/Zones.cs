using System.Runtime.InteropServices;

namespace Vantrel.Engine.Physics;

/// <summary>A collider as one side of a zone, with all who hear for it: the components beside it and beside its body.</summary>
internal abstract class ZoneSide(Component collider)
{
    private static ulong lastId;

    private int componentsSeen = -1;
    private bool listens;

    public SceneObject Object => collider.SceneObject;

    /// <summary>Decides which side of a pair comes first, equally in equal worlds.</summary>
    public ulong Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>Counts how often the collider was switched on: off and on again is a way out and a way in.</summary>
    public int Life { get; protected set; }

    public bool IsAlive => !collider.IsGone;

    public abstract Component? Carrier { get; }

    /// <summary>Whether anybody here overrides one of these hooks.</summary>
    public bool Listens(Hooks hooks)
    {
        int components = Object.Components.Count + (Carrier?.SceneObject.Components.Count ?? 0);
        if (components != componentsSeen)
        {
            componentsSeen = components;
            listens = Overrides(Object, hooks) || Carrier != null && Overrides(Carrier.SceneObject, hooks);
        }
        return listens;
    }

    /// <summary>Parts of one thing are no zones for each other.</summary>
    public bool BelongsTo(ZoneSide other) => Carrier == null ? Object == other.Object : Carrier == other.Carrier;

    private static bool Overrides(SceneObject sceneObject, Hooks hooks)
    {
        foreach (var component in sceneObject.Components)
        {
            if ((ComponentType.Of(component).Hooks & hooks) != 0)
                return true;
        }
        return false;
    }
}

/// <summary>
/// Who is in which trigger. The physics libraries tell nothing of things that only code moves, so each trigger is searched
/// after every step and compared with what it held before.
/// </summary>
/// <param name="hooks">Those that <paramref name="tell"/> calls.</param>
/// <param name="search">Fills in all that overlap a trigger.</param>
/// <param name="tell">A component, the collider on the other side, and whether it comes or goes.</param>
internal sealed class Zones<T>(Hooks hooks, Action<T, List<T>> search, Action<Component, T, bool> tell) where T : ZoneSide
{
    private readonly List<T> triggers = [];
    private readonly List<T> found = [];
    private readonly Dictionary<Pair, int> inside = [];
    private readonly List<Pair> entered = [];
    private readonly List<Pair> left = [];
    private readonly List<Component> listeners = [];
    private int step;

    public void Add(T trigger)
    {
        if (!triggers.Contains(trigger))
            triggers.Add(trigger);
    }

    public void Remove(T trigger) => triggers.Remove(trigger);

    public void Step()
    {
        step++;
        foreach (var trigger in triggers)
        {
            // Whoever swims listens to the water, which has nobody to listen for it.
            if (!trigger.Listens(hooks) && trigger.Object.Layer != BuiltInLayers.WATER)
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
            if (pair.A.IsAlive && pair.B.IsAlive)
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

    private void Tell(T side, T other, bool isEnter)
    {
        if (!side.IsAlive)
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
                tell(listener, other, isEnter);
            }
            catch (Exception fault)
            {
                Log.Exception(listener, fault);
            }
        }
    }

    private readonly record struct Pair(T A, T B, int LifeA, int LifeB)
    {
        public Pair(T a, T b) : this(a, b, a.Life, b.Life) { }
    }
}
