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

    /// <summary>The downloads of this start that are out of use, also where the disk refuses to move them.</summary>
    private static readonly PerStart<HashSet<string>> setAside = new(() => []);

    public static string Downloaded(string name) => TmPath.AbVersionPath + name;

    public static string Packaged(string name) => TmPath.ResourcePath + name;

    public static bool Exists(string name) => File.Exists(Downloaded(name)) || File.Exists(Packaged(name));

    /// <summary>The hash that version lists carry.</summary>
    public static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content));

    /// <summary>Whether a name from a list may become the name of a file.</summary>
    public static bool IsSafeName(string name) =>
        name == Common.AssetFilesName || (name != "" && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_'));

    /// <summary>Whether this is the very download that was set aside. Fetching it again would not mend it.</summary>
    public static bool IsKnownDamaged(HbAbVersionInfo entry)
    {
        try
        {
            string path = Damaged(entry.mAbName);
            return File.Exists(path) && entry.Describes(File.ReadAllBytes(path));
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            return false;
        }
    }

    /// <summary>Null if neither place has a readable copy.</summary>
    internal static Bundle? Open(string name) =>
        (setAside.Value.Contains(name) ? null : TryOpen(Downloaded(name), "Load from new")) ?? OpenPackaged(name);

    internal static Bundle? OpenPackaged(string name) => TryOpen(Packaged(name), "Load from old");

    internal static bool TryWrite(string path, ReadOnlySpan<byte> content)
    {
        try
        {
            SafeFile.Write(path, content);
            return true;
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"WriteBytes file {Path.GetFileName(path)} Error! Error is: {error.Message}.");
            return false;
        }
    }

    /// <summary>Puts a bundle into the download folder, from where it is used at once.</summary>
    internal static bool TryStore(string name, ReadOnlySpan<byte> content)
    {
        AssetsManager.Reopen(name);
        if (!TryWrite(Downloaded(name), content))
            return false;
        setAside.Value.Remove(name);
        return true;
    }

    /// <summary>Takes a download whose content makes no sense out of use. True if the package's copy now serves in its place.</summary>
    internal static bool SetAside(string name)
    {
        string path = Downloaded(name);
        if (!File.Exists(path) || !setAside.Value.Add(name))
            return false;
        AssetsManager.Reopen(name);
        Log.Warning($"The downloaded {name} is damaged and set aside.");
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Damaged(name))!);
            File.Move(path, Damaged(name), overwrite: true);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"{path} could not be moved: {error.Message}");
        }
        return File.Exists(Packaged(name));
    }

    internal static void DeleteDownloaded(string name)
    {
        string path = Downloaded(name);
        if (!File.Exists(path))
            return;
        try
        {
            AssetsManager.Reopen(name);
            File.Delete(path);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            DataAnalysis.RecordBadInput($"[CheckUpdateLocalAbInfo] Delete File {name} Failed: {error.Message}");
        }
    }

    private static string Damaged(string name) => Downloaded(DamagedFolder + name);

    private static Bundle? TryOpen(string path, string note)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            Log.Info(note);
            return new Bundle(path);
        }
        catch (Exception error) when (error is InvalidDataException || SafeFile.IsRefusal(error))
        {
            Log.Warning($"The bundle {path} cannot be read: {error.Message}");
            return null;
        }
    }
}
