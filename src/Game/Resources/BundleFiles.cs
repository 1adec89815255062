using System.Security.Cryptography;
using Harborbite.Analytics;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;

namespace Harborbite.Resources;

/// <summary>The two places of a bundle: the download folder and, behind it, the package that came with the program.</summary>
public static class BundleFiles
{
    /// <summary>The bundle that is part of the program: no list names it and no download replaces it.</summary>
    public const string BuiltIn = "resources";

    private const string DamagedFolder = "damaged/";

    /// <summary>The downloads that are out of use since this start, though the disk may still have them.</summary>
    private static readonly PerStart<HashSet<string>> retired = new(() => []);

    public static string Downloaded(string name) => TmPath.AbVersionPath + name;

    public static string Packaged(string name) => TmPath.ResourcePath + name;

    public static bool Exists(string name) => HasDownload(name) || File.Exists(Packaged(name));

    /// <summary>Whether a download stands before the package's copy, on the disk or on its way there.</summary>
    public static bool HasDownload(string name) =>
        !retired.Value.Contains(name) && (FileOf(name).PendingContent is not null || File.Exists(Downloaded(name)));

    /// <summary>The hash that version lists carry.</summary>
    public static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content));

    /// <summary>Whether a name from a list may become the name of a file.</summary>
    public static bool IsSafeName(string name) =>
        name == Common.AssetFilesName || (name != "" && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_'));

    /// <summary>Whether this is the very download that was set aside. Fetching it again would not mend it.</summary>
    public static bool IsKnownDamaged(HbAbVersionInfo entry)
    {
        // In this order, as the disk may be about to move it from the first place to the second.
        string name = entry.mAbName;
        return (retired.Value.Contains(name) && HasContent(Downloaded(name), entry)) || HasContent(Damaged(name), entry);
    }

    /// <summary>Null if neither place has a readable copy.</summary>
    internal static Bundle? Open(string name) => OpenDownloaded(name) ?? OpenPackaged(name);

    internal static Bundle? OpenPackaged(string name) =>
        File.Exists(Packaged(name)) ? TryOpen(name, () => new Bundle(Packaged(name)), "Load from old") : null;

    /// <summary>Puts a bundle into the download folder. It is used at once; if the disk refuses it, the one before serves again.</summary>
    internal static IEnumerator<Wait> Store(string name, byte[] content, Action<bool> ended)
    {
        AssetsManager.Reopen(name);
        retired.Value.Remove(name);
        FileWriter file = FileOf(name);
        file.Replace(content);
        yield return Wait.For(file);

        AssetsManager.Reopen(name);
        if (file.Failure is { } failure)
            Log.Warning($"WriteBytes file {name} Error! Error is: {failure.Message}.");
        ended(file.Failure is null);
    }

    /// <summary>Takes a download whose content makes no sense out of use. True if the package's copy now serves in its place.</summary>
    internal static bool SetAside(string name)
    {
        if (!HasDownload(name))
            return false;
        Retire(name);
        Log.Warning($"The downloaded {name} is damaged and set aside.");
        string from = Downloaded(name);
        string to = Damaged(name);
        FileWriter.Once(from, _ =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Move(from, to, overwrite: true);
        });
        return File.Exists(Packaged(name));
    }

    internal static void DeleteDownloaded(string name)
    {
        if (!HasDownload(name))
            return;
        Retire(name);
        string path = Downloaded(name);
        FileWriter file = FileOf(name);
        file.Begin(disk => disk.DeleteAll(path));
        file.WhenDone(() =>
        {
            if (file.Failure is { } failure)
                DataAnalysis.RecordBadInput($"[CheckUpdateLocalAbInfo] Delete File {name} Failed: {failure.Message}");
        });
    }

    /// <summary>Puts the package's copy of a list in the place of the downloaded one.</summary>
    internal static void TakeFromPackage(string list)
    {
        FileOf(list).Replace(File.ReadAllBytes(Packaged(list)));
        retired.Value.Remove(list);
    }

    private static void Retire(string name)
    {
        AssetsManager.Reopen(name);
        retired.Value.Add(name);
    }

    private static string Damaged(string name) => Downloaded(DamagedFolder + name);

    private static FileWriter FileOf(string name) => FileWriter.For(Downloaded(name), isAwaited: true);

    private static bool HasContent(string path, HbAbVersionInfo entry)
    {
        try
        {
            return File.Exists(path) && entry.Describes(File.ReadAllBytes(path));
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            return false;
        }
    }

    private static Bundle? OpenDownloaded(string name)
    {
        if (!HasDownload(name))
            return null;
        byte[]? content = FileOf(name).PendingContent;
        return TryOpen(name, () => content is null ? new Bundle(Downloaded(name)) : new Bundle(name, content), "Load from new");
    }

    private static Bundle? TryOpen(string name, Func<Bundle> open, string note)
    {
        try
        {
            Log.Info(note);
            return Session.Get<Disk>().Retry(Disk.ShortTimeout, open);
        }
        catch (Exception error) when (error is InvalidDataException || SafeFile.IsRefusal(error))
        {
            Log.Warning($"The bundle {name} cannot be read: {error.Message}");
            return null;
        }
    }
}
