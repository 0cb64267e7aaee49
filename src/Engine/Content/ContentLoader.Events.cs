using System.Reflection;

namespace Vantrel.Engine.Content;

// <on event="onOpen" target="#Closed" call="SetActive" arg="false"/>
internal sealed partial class ContentLoader
{
    private void Bind(ContentElement element, SceneObject sceneObject, Tree tree)
    {
        var scope = new Scope(tree.Describe(sceneObject), tree, null);
        foreach (var attribute in element.Attributes)
        {
            if (!OnAttributes.Contains(attribute.Name))
                Report(attribute.Place,
                    $"{scope.Subject}: \"on\" has no \"{attribute.Name}\"{Likeness.To(attribute.Name, OnAttributes)}");
        }
        var raised = FindEvent(element, sceneObject, scope);
        string target = element.Attribute("target") ?? "";
        object? found = ReadReference(
            target.StartsWith('#') ? typeof(SceneObject) : typeof(DataAsset), target, scope, out string? fault);
        if (fault != null)
            Report(element.Place, $"{scope.Subject}: target: {fault}");
        if (raised == null || found == null)
            return;

        string call = element.Attribute("call") ?? "";
        var candidates = Callable(found, call).ToList();
        string? argument = element.Attribute("arg");
        foreach (var (owner, method) in candidates)
        {
            if (Takes(method, raised.ArgumentType, argument != null))
            {
                object? value = null;
                if (argument == null
                    || TryRead(method.GetParameters()[0].ParameterType, "arg", argument, element.Place, scope, out value))
                    raised.Bind(new EventBinding(owner, method, argument != null, value));
                return;
            }
        }
        Report(element.Place, $"{scope.Subject}: " + (candidates.Count == 0
            ? $"\"{target}\" has no method \"{call}\""
                + Likeness.To(call, Methods(found).Select(entry => NameOf(entry.Method)))
            : $"\"{call}\" doesn't take {(argument == null ? "what the event gives" : "one argument")}"));
    }

    private ContentEventBase? FindEvent(ContentElement element, SceneObject sceneObject, Scope scope)
    {
        string name = element.Attribute("event") ?? "";
        var known = new List<string>();
        foreach (var component in sceneObject.ComponentList)
        {
            foreach (var member in AuthoredType.Of(component.GetType()).Members)
            {
                if (!member.Type.IsAssignableTo(typeof(ContentEventBase)))
                    continue;
                if (member.Name == name)
                    return (ContentEventBase?)member.Get(component);
                known.Add(member.Name);
            }
        }
        Report(element.Place, $"{scope.Subject}: no event \"{name}\"{Likeness.To(name, known)}");
        return null;
    }

    /// <summary>Methods and settable properties by their name, or by class and name where several have one.</summary>
    private static IEnumerable<(object Owner, MethodInfo Method)> Callable(object target, string call)
    {
        string[] parts = call.Split('.', 2);
        return Methods(target).Where(entry => NameOf(entry.Method) == parts[^1]
            && (parts.Length == 1 || entry.Owner.GetType().Name == parts[0]));
    }

    private static IEnumerable<(object Owner, MethodInfo Method)> Methods(object target)
    {
        if (target is SceneObject sceneObject)
        {
            yield return (target, typeof(SceneObject).GetMethod(nameof(SceneObject.SetActive))!);
            foreach (var method in sceneObject.ComponentList.Append<object>(sceneObject.Transform).SelectMany(Methods))
                yield return method;
            yield break;
        }
        foreach (var method in target.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            if (method.GetParameters().Length <= 1 && !method.IsGenericMethod && method.DeclaringType != typeof(object)
                && (!method.IsSpecialName || method.Name.StartsWith("set_")))
                yield return (target, method);
        }
    }

    private static string NameOf(MethodInfo method) => method.IsSpecialName ? method.Name[4..] : method.Name;

    private static bool Takes(MethodInfo method, Type? given, bool hasArgument)
    {
        var parameters = method.GetParameters();
        if (hasArgument)
            return parameters.Length == 1;
        return parameters.Length == 0 || (given != null && given.IsAssignableTo(parameters[0].ParameterType));
    }
}
