using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;

namespace Harborbite.Playtest.Driving;

/// <summary>Hands assets and tables from one game to the next on the same thread. Loading them takes longer than playing a level.</summary>
public sealed class WarmContent : IDisposable
{
    private IReadOnlyDictionary<string, ConfigureData>? tables;

    internal WarmAssets Assets { get; } = new();

    public void Dispose() => Assets.Dispose();

    internal void LoadTables()
    {
        if (tables is not null)
            CDManager.Adopt(tables);
        else if (CDManager.Load())
            tables = CDManager.Configuries!.ToDictionary();
    }
}
