namespace Harborbite.Playtest.Commands;

/// <summary>Finds verbs, measurements, gallery stops and the like, so that adding one means adding one file.</summary>
public static class Discovery
{
    /// <summary>A new instance of every class of this tool that is a <typeparamref name="T"/>, in the order of their names.</summary>
    public static IReadOnlyList<T> All<T>() =>
    [
        .. typeof(Discovery).Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type)!),
    ];
}
