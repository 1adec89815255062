namespace Harborbite.ConfigureTable;

/// <summary>How often the levels of one festival section may be refreshed.</summary>
public sealed class RefreshControlInfo
{
    public int brushgroup { get; init; }

    /// <summary>Seconds between two refreshes.</summary>
    public int cdtime { get; init; }

    public int count { get; init; }
}

/// <summary>The refresh rules of the festival map, first section first.</summary>
public sealed class RefreshControlInfoTable : ConfigTable<RefreshControlInfo>
{
    public int GetCdTime(int section) => RowAt(section)?.cdtime ?? -1;

    public int GetCount(int section) => RowAt(section)?.count ?? 0;
}
