using Harborbite.Engine.Loading;

namespace Harborbite.ConfigureTable;

/// <summary>Decodes tables on other threads, ahead of the load that takes them one after the other.</summary>
internal sealed class TableDecoder
{
    private Dictionary<TextAsset, Task<ConfigTable?>> decoding = [];

    /// <summary>Begins with those of the assets that are not under way yet, the longest first, and gives up all others.</summary>
    public void Begin(IEnumerable<TextAsset> assets)
    {
        var begun = new Dictionary<TextAsset, Task<ConfigTable?>>();
        foreach (TextAsset asset in assets.OrderByDescending(asset => asset.Data.Length))
            begun[asset] = decoding.GetValueOrDefault(asset) ?? Task.Run(() => Decode(asset));
        decoding = begun;

        // The load asks for these at its end, to see whether a table is missing.
        Task.Run(() => TableFormat.TableTypes);
    }

    /// <summary>The table, which is the caller's own. Waits for it, or decodes it now if it is not under way.</summary>
    public ConfigTable? Take(TextAsset asset) =>
        decoding.Remove(asset, out var table) ? table.GetAwaiter().GetResult() : Decode(asset);

    private static ConfigTable? Decode(TextAsset asset) =>
        TableFormat.TypeNamed(Path.GetFileNameWithoutExtension(asset.Path)) is { } type ? TableFormat.Decode(type, asset.Data) : null;
}
