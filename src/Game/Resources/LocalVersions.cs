using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Storage;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Resources;

/// <summary>Keeps the lists in the download folder true to the package and to the files that lie there.</summary>
public static class LocalVersions
{
    private const string VersionSetting = "Version";

    /// <summary>The hash of the package's list at the last start. A new build may bring new content under the same version.</summary>
    private const string PackageSetting = "PackageHash";

    private static string LocalFile => BundleFiles.Downloaded(Common.VersionFileName);

    public static VersionList PackageABVersionInfo() => VersionList.Read(BundleFiles.Packaged(Common.VersionFileName)) ?? [];

    /// <summary>The local list; if that is missing or damaged, the package's takes its place.</summary>
    public static VersionList LocalABVersionInfo()
    {
        if (VersionList.Read(LocalFile) is { } local)
            return local;
        CopyFileFromStreamingAssets(Common.VersionFileName);
        return PackageABVersionInfo();
    }

    public static void SaveLocalABVersionInfo(VersionList list) => FileWriter.For(LocalFile, isAwaited: true).Replace(list.Encode());

    /// <summary>After this, every local entry describes a downloaded file of the right length or equals the package's.</summary>
    public static void CheckABInfoFiles()
    {
        VersionList package = PackageABVersionInfo();
        string packageHash = BundleFiles.HashOf(package.Encode());
        bool isNewPackage = CheckIfNeedToUpdateAssetFiles() || StoredSettings.GetString(PackageSetting) != packageHash;
        Reconcile(LocalABVersionInfo(), package, IsStale);
        if (!BundleFiles.HasDownload(Common.AssetFilesName))
            CopyFileFromStreamingAssets(Common.AssetFilesName);
        StoredSettings.SetString(PackageSetting, packageHash);

        bool IsStale(HbAbVersionInfo entry, HbAbVersionInfo? packaged) =>
            (isNewPackage && packaged is not null) || !MatchesFiles(entry, packaged);
    }

    /// <summary>Whether this is the first start after an installation or an update.</summary>
    public static bool CheckIfNeedToUpdateAssetFiles() => StoredSettings.GetString(VersionSetting) != HarborbiteGame.Version;

    public static bool CheckIfNewVersionInstalled()
    {
        if (StoredSettings.GetString(VersionSetting) != "")
            return CheckIfNeedToUpdateAssetFiles();
        var version = TmFileManager.Instance.GetReadResultFromName(Common.VersionFileName) as TmVersion;
        return version?.GetAssetInfoVersion() != HarborbiteGame.Version;
    }

    /// <summary>Goes back to the package's copy wherever that is newer than the downloaded one.</summary>
    public static void CheckUpdateLocalAbInfo(VersionList local)
    {
        List<string> changed = Reconcile(local, PackageABVersionInfo(), (entry, packaged) =>
            packaged is null ? !BundleFiles.HasDownload(entry.mAbName) : entry.Age < packaged.Age);
        if (changed.Contains(AssetsManager.ConfigureName))
            CDManager.Reload();
    }

    private static bool MatchesFiles(HbAbVersionInfo entry, HbAbVersionInfo? packaged) =>
        new FileInfo(BundleFiles.Downloaded(entry.mAbName)) is { Exists: true } file
            ? file.Length == entry.mAbLenght
            : entry.mAbHash == packaged?.mAbHash;

    /// <summary>Gives each stale or missing entry back to the package, with its download deleted, and answers their names.</summary>
    private static List<string> Reconcile(VersionList local, VersionList package, Func<HbAbVersionInfo, HbAbVersionInfo?, bool> isStale)
    {
        List<string> names =
        [
            .. local.Keys.Where(name => isStale(local[name], package.GetValueOrDefault(name))),
            .. package.Keys.Except(local.Keys),
        ];
        foreach (string name in names)
        {
            BundleFiles.DeleteDownloaded(name);
            if (package.TryGetValue(name, out HbAbVersionInfo? packaged))
                local.Put(packaged);
            else
                local.Remove(name);
        }
        if (names.Count > 0)
            SaveLocalABVersionInfo(local);
        return names;
    }

    private static void CopyFileFromStreamingAssets(string fileName)
    {
        if (File.Exists(BundleFiles.Packaged(fileName)))
            BundleFiles.TakeFromPackage(fileName);
        else
            DataAnalysis.RecordBadInput($"[CopyFileFromStreamingAssets]: 无法读取包内的文件{fileName}");
    }
}
