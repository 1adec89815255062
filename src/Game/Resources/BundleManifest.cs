using System.Text.Json;
using Harborbite.Engine.Loading;

namespace Harborbite.Resources;

/// <summary>All bundles of the game, each with those that it needs. A bundle that would be empty is not made and not named here.</summary>
public sealed record BundleManifest(IReadOnlyDictionary<string, string[]> Dependencies) : IAsset<BundleManifest>
{
    public const string AssetName = "AssetBundleManifest";

    public static string Kind => "manifest";

    public static BundleManifest Decode(string path, byte[] data) => JsonSerializer.Deserialize<BundleManifest>(data)!;

    /// <summary>The manifest in a bundle, which is closed; an empty one if there is none that can be read.</summary>
    public static BundleManifest ReadFrom(Bundle? bundle)
    {
        using (bundle)
        {
            try
            {
                if (bundle?.Read(Assets.EntryName(AssetName, Kind)) is { } data
                    && Decode(AssetName, data) is { Dependencies: not null } read)
                    return read;
                Log.Warning("Can't find the manifest !");
            }
            catch (Exception error) when (error is JsonException or InvalidDataException)
            {
                Log.Warning($"The manifest cannot be read: {error.Message}");
            }
        }
        return new BundleManifest(new Dictionary<string, string[]>());
    }

    public byte[] Encode() => JsonSerializer.SerializeToUtf8Bytes(this);

    public bool Lists(string bundle) => Dependencies.ContainsKey(bundle);

    public IReadOnlyList<string> DependenciesOf(string bundle) => Dependencies.GetValueOrDefault(bundle) ?? [];
}
