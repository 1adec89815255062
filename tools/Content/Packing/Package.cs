/*
 * Turns content entries into the finished files, keyed by name. Pack groups the entries by
 * BundleRules, packs each group, then adds the manifest, the asset list and the version list. The
 * order of these steps matters: ListVersions sees only what is already in the dictionary, so
 * neither the version list itself nor the built-in bundle, both added later, is listed.
 */
using System.Text;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Loading;
using Harborbite.Resources;

namespace Harborbite.Content.Packing;

/// <summary>
/// The files that the game is shipped with, and that a download server offers: bundles, their manifest and the two lists.
/// </summary>
public static class Package
{
    /// <summary>Each file's content by its name.</summary>
    public static Dictionary<string, byte[]> Pack(IEnumerable<KeyValuePair<string, byte[]>> entries)
    {
        // A lookup answers an unknown key with an empty sequence, so the built-in bundle below is
        // packed even when no entry falls to it.
        ILookup<string, KeyValuePair<string, byte[]>> bundles = entries.ToLookup(entry => BundleRules.BundleOf(entry.Key));
        List<string> names =
            [.. bundles.Select(bundle => bundle.Key).Where(name => name != BundleFiles.BuiltIn).Order(StringComparer.Ordinal)];

        Dictionary<string, byte[]> files = names.AsParallel().ToDictionary(name => name, name => Bundle.Pack(bundles[name]));
        files[AssetsManager.MainABName] = PackManifest(names);
        // One line pairs an entry with its bundle; sorting the lines ordinally makes the text
        // independent of the order of the entries.
        IEnumerable<string> assetLines = names.SelectMany(name => bundles[name].Select(entry => $"{entry.Key},{name}\n"));
        files[Common.AssetFilesName] = Encoding.UTF8.GetBytes(string.Concat(assetLines.Order(StringComparer.Ordinal)));
        files[Common.VersionFileName] = ListVersions(files).Encode();
        files[BundleFiles.BuiltIn] = Bundle.Pack(bundles[BundleFiles.BuiltIn]);
        return files;
    }

    /// <summary>A scene depends on the bundles that bear its name.</summary>
    private static byte[] PackManifest(List<string> names)
    {
        // Intersect keeps only the names that were really packed, so a bundle without such
        // companions gets an empty list.
        string[] endings = [AssetsManager.sceneResEndName, AssetsManager.sceneRestaurantEndName];
        var manifest =
            new BundleManifest(names.ToDictionary(name => name, name => endings.Select(end => name + end).Intersect(names).ToArray()));
        return Bundle.Pack([new(Assets.EntryName(BundleManifest.AssetName, BundleManifest.Kind), manifest.Encode())]);
    }

    private static VersionList ListVersions(Dictionary<string, byte[]> files)
    {
        VersionList list = [];
        foreach ((string name, byte[] content) in files.OrderBy(file => file.Key, StringComparer.Ordinal))
            list.Put(new HbAbVersionInfo(name, BundleFiles.HashOf(content), content.Length, HarborbiteGame.Version));
        return list;
    }
}
