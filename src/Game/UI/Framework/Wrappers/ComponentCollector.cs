namespace Vantrel.Game.UI;

/// <summary>
/// Finds registered widgets by their exact type. Destroyed ones are unregistered by their register component.
/// </summary>
public static class ComponentCollector
{
    private static Dictionary<Type, List<Component>> Cache => World.Current.Get<State>().Components;

    public static void Add(Component component) => Get(component.GetType()).Add(component);

    public static bool Remove(Component component) => Get(component.GetType()).Remove(component);

    /// <summary>Always the same list for a type.</summary>
    public static List<Component> Get(Type type)
    {
        if (!Cache.TryGetValue(type, out var components))
            Cache[type] = components = [];
        return components;
    }

    private sealed class State
    {
        public Dictionary<Type, List<Component>> Components { get; } = [];
    }
}
