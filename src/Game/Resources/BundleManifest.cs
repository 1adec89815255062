using System.Text.Json;
using Harborbite.Engine.Loading;

namespace Harborbite.Resources;

/// <summary>All bundles of the game, each with those that it needs. A bundle that would be empty is not made and not named here.</summary>
public sealed record BundleManifest(IReadOnlyDictionary<string, string[]> Dependencies) : IAsset<BundleManifest>
{
    public const string AssetName = "AssetBundleManifest";

    public static string Kind => "manifest";

    public static BundleManifest Decode(string path, byte[] data) => JsonSerializer.Deserialize<BundleManifest>(data)!;

    public byte[] Encode() => JsonSerializer.SerializeToUtf8Bytes(this);

    public bool Lists(string bundle) => Dependencies.ContainsKey(bundle);

    public IReadOnlyList<string> DependenciesOf(string bundle) => Dependencies.GetValueOrDefault(bundle) ?? [];
}
