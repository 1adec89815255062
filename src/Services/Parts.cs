namespace Harborbite.Services;

/// <summary>Finds the parts of a stand-in, so that adding one means adding one file.</summary>
internal static class Parts
{
    /// <summary>A new instance of every class here that is a <typeparamref name="T"/>, in the order of their names.</summary>
    public static List<T> All<T>() =>
    [
        .. typeof(Parts).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (T)Activator.CreateInstance(type)!),
    ];
}
