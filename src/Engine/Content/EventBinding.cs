using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Vantrel.Engine.Content;

/// <summary>A method bound to an event in content, with its argument.</summary>
/// <param name="Target">An object, component or data asset.</param>
/// <param name="HasOwnArgument">False: the method receives the event's value, if it has a parameter.</param>
internal sealed record EventBinding(object Target, MethodInfo Method, bool HasOwnArgument, object? Argument)
{
    private static readonly ConcurrentDictionary<MethodInfo, Action<object, object?>> Calls = new();

    private Action<object, object?>? call;

    public void Invoke(object? value)
    {
        if (Target.IsAlive())
            (call ??= Calls.GetOrAdd(Method, Compile))(Target, HasOwnArgument ? Argument : value);
    }

    public EventBinding Copy() => new(ValueCopier<object>.Copy(Target), Method, HasOwnArgument,
        Argument == null ? null : ValueCopier<object>.Copy(Argument))
    { call = call };

    private static Action<object, object?> Compile(MethodInfo method)
    {
        var (target, value) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
        var arguments = method.GetParameters().Select(parameter => Expression.Convert(value, parameter.ParameterType));
        var body = Expression.Call(Expression.Convert(target, method.DeclaringType!), method, arguments);
        return Expression.Lambda<Action<object, object?>>(body, target, value).Compile();
    }
}
