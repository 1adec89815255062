using Harborbite.ConfigureTable;

namespace Harborbite.Playtest.Driving;

/// <summary>Hands assets and tables from one game to the next on the same thread. Loading them takes longer than playing a level.</summary>
public sealed class WarmContent
{
    private IReadOnlyDictionary<string, ConfigureData>? tables;

    internal Dictionary<string, object> Assets { get; } = [];

    internal void LoadTables()
    {
        if (tables is not null)
            CDManager.Adopt(tables);
        else if (CDManager.Load())
            tables = CDManager.Configuries!.ToDictionary();
    }
}
