using System.Collections.Concurrent;
using System.Reflection;

namespace Harborbite.Engine.Templates;

/// <summary>The component classes that templates may name, by their plain names.</summary>
public sealed class ComponentCatalog(IEnumerable<Assembly> assemblies)
{
    [ProcessWide("Facts about types.")]
    private static readonly ConcurrentDictionary<Assembly, ILookup<string, Type>> typesOfAssembly = new();

    private readonly ILookup<string, Type>[] types =
        [.. assemblies.Append(typeof(Component).Assembly).Distinct().Select(assembly => typesOfAssembly.GetOrAdd(assembly, Scan))];

    public ComponentCatalog()
        : this(App.Current.Options.ComponentAssemblies)
    {
    }

    /// <summary>The classes of this name; a template can use it if there is exactly one.</summary>
    public Type[] Named(string name) => [.. types.SelectMany(lookup => lookup[name])];

    private static ILookup<string, Type> Scan(Assembly assembly) =>
        assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract).ToLookup(type => type.Name);
}
