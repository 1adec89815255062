namespace Harborbite.ConfigureTable;

/// <summary>Helps the tables to build their lookups.</summary>
internal static class Lookups
{
    /// <summary>The group under a key, made when the key first occurs.</summary>
    public static TGroup Group<TGroup>(this IDictionary<int, TGroup> groups, int key) where TGroup : new()
    {
        if (!groups.TryGetValue(key, out var group))
        {
            group = new TGroup();
            groups[key] = group;
        }
        return group;
    }
}
