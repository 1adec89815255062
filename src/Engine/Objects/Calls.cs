using System.Collections.Concurrent;
using System.Reflection;
using Harborbite.Engine.Templates;

namespace Harborbite.Engine.Objects;

/// <summary>
/// Calls operations by name, where the name is data: for clip events and templates, which take a call that nobody receives for an
/// error. Code calls code by type. An operation takes at most one argument.
/// </summary>
public static class Calls
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [ProcessWide("Facts about types.")]
    private static readonly ConcurrentDictionary<(Type, string, bool), MethodInfo?> operations = new();

    /// <summary>Calls the operation on every component of the object that has it. A text argument is read as the type wanted.</summary>
    /// <returns>Whether any component had it.</returns>
    internal static bool Send(this Node node, string operation, object? argument = null)
    {
        bool received = false;
        foreach (Component component in node.Components.ToArray())
            received |= component.Call(operation, argument);
        return received;
    }

    /// <summary>As <see cref="Send"/>, to the nearest object from this one upwards that has the operation.</summary>
    internal static bool SendUp(this Node node, string operation, object? argument = null) =>
        node.Send(operation, argument) || (node.Parent?.SendUp(operation, argument) ?? false);

    private static bool Call(this Component component, string operation, object? argument = null)
    {
        if (component.IsDestroyed || Find(component.GetType(), operation, argument is not null) is not { } method)
            return false;
        Log.Guard(() => method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, Arguments(method, argument), null), component);
        return true;
    }

    /// <summary>The operation that a call by this name reaches. One without a parameter also takes a call that has an argument.</summary>
    public static MethodInfo? Find(Type type, string operation, bool hasArgument) =>
        operations.GetOrAdd((type, operation, hasArgument), static key => Search(key.Item1, key.Item2, key.Item3));

    private static MethodInfo? Search(Type type, string operation, bool hasArgument)
    {
        List<MethodInfo> named = [];
        Type? owner = type;
        while (owner is not null)
        {
            named.AddRange(owner.GetMethods(Declared).Where(method => method.Name == operation));
            owner = owner.BaseType;
        }

        int argumentCount = hasArgument ? 1 : 0;
        return named.Find(method => method.GetParameters().Length == argumentCount)
            ?? named.Find(method => method.GetParameters() is [] or [{ IsOptional: true }]);
    }

    private static object?[] Arguments(MethodInfo method, object? argument) => (method.GetParameters(), argument) switch
    {
        ([], _) => [],
        ([var parameter], null) => [parameter.DefaultValue],
        ([var parameter], string text) when !parameter.ParameterType.IsInstanceOfType(text) =>
            [Values.Parse(parameter.ParameterType, RefersToAttribute.WithNumbers(parameter, text))],
        _ => [argument],
    };
}
