using System.Runtime.CompilerServices;
using System.Text;
using Harborbite.Analytics;
using Harborbite.Engine.Storage;

namespace Harborbite.Resources;

/// <summary>The entries of a "Version.ini" by bundle name, in their order.</summary>
public sealed class VersionList : OrderedDictionary<string, HbAbVersionInfo>
{
    /// <summary>The last line of a name holds. A name that no download may have is refused.</summary>
    /// <exception cref="FormatException">A line is damaged.</exception>
    public static VersionList Parse(IEnumerable<string> lines)
    {
        VersionList list = [];
        foreach (HbAbVersionInfo entry in lines.Where(line => !string.IsNullOrWhiteSpace(line)).Select(HbAbVersionInfo.Parse))
        {
            if (BundleFiles.IsSafeName(entry.mAbName) && entry.mAbName != BundleFiles.BuiltIn)
                list.Put(entry);
            else
                Log.Warning($"[ResourceManager] \"{entry.mAbName}\" is refused as the name of a bundle.");
        }
        return list;
    }

    /// <summary>Null if the file is missing or damaged.</summary>
    /// <param name="reader">Who reads, for the report of a damaged list.</param>
    public static VersionList? Read(string path, [CallerMemberName] string reader = "")
    {
        try
        {
            return FileWriter.For(path).OpenText() is { } text ? Parse(text.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries)) : null;
        }
        catch (Exception error) when (error is FormatException || SafeFile.IsRefusal(error))
        {
            DataAnalysis.RecordBadInput($"[{reader}]: {error.Message}");
            return null;
        }
    }

    public void Put(HbAbVersionInfo entry) => this[entry.mAbName] = entry;

    public byte[] Encode() => Encoding.UTF8.GetBytes(string.Concat(Values.Select(entry => $"{entry}\n")));
}
