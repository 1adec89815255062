using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Reflection;

namespace Harborbite.Engine.Templates;

/// <summary>
/// Fills a component's field or property with the object at a path below its own, or with that object's component of the member's type,
/// before its creation runs. The content compiler checks that every template with the component has the child.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ChildAttribute(string path = ".") : Attribute
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [ProcessWide("Facts about types.")]
    private static readonly ConcurrentDictionary<Type, ImmutableArray<ChildMember>> membersOfType = new();

    public string Path { get; } = path;

    /// <summary>The child may be absent; the member is null then.</summary>
    public bool Optional { get; init; }

    public static ImmutableArray<ChildMember> MembersOf(Type component) =>
        membersOfType.GetOrAdd(component, static type => [.. Search(type)]);

    internal static void Bind(Component component)
    {
        foreach (ChildMember member in MembersOf(component.GetType()))
        {
            object? found = Resolve(component.Node, member.Child.Path, member.Type);
            if (found is null && !member.Child.Optional)
                Log.Error($"{component}: there is no {member.Type.Name} at \"{member.Child.Path}\".");
            member.Set(component, found);
        }
    }

    internal static object? Resolve(Node from, string path, Type type) =>
        type == typeof(Node) ? from.Find(path) : from.Find(path)?.Components.FirstOrDefault(type.IsInstanceOfType);

    private static IEnumerable<ChildMember> Search(Type type)
    {
        Type? owner = type;
        while (owner is not null)
        {
            foreach (MemberInfo member in owner.GetMembers(Declared))
            {
                if (member.GetCustomAttribute<ChildAttribute>() is not { } child)
                    continue;
                yield return member is FieldInfo field
                    ? new ChildMember(child, field.FieldType, field.SetValue)
                    : new ChildMember(child, ((PropertyInfo)member).PropertyType, ((PropertyInfo)member).SetValue);
            }
            owner = owner.BaseType;
        }
    }
}

/// <summary>A member that carries a <see cref="ChildAttribute"/>.</summary>
public sealed record ChildMember(ChildAttribute Child, Type Type, Action<object, object?> Set);
