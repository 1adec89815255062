namespace Harborbite.ConfigureTable;

/// <summary>The calendar of the events that a server runs. The game itself only knows those that are announced to it.</summary>
public sealed class LiveRunInfoTable : ConfigTable<LiveRunInfo>
{
    public LiveRunInfo? Get(string kind) => Rows.Find(row => row.kind == kind);
}
