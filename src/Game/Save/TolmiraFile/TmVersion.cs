using Harborbite.Analytics;

namespace Harborbite.Save.TolmiraFile;

/// <summary>A version list: one line for each bundle, with its name, hash, size, version and day.</summary>
public sealed class TmVersion : TmFileReadResultBase
{
    private const string TablesBundle = "configure";
    private const int ShortHashLength = 6;

    /// <summary>In the order of the file; a name may occur twice.</summary>
    public List<VersionInf> items { get; } = [];

    public override void Parse(TextReader data)
    {
        items.Clear();
        items.AddRange(CommaLines.Read(data).Select(Entry).ToList());
    }

    public override void Packet(TextWriter stream)
    {
        foreach (var item in items)
            stream.WriteLine($"{item.AssetBundleName},{item.Hash},{item.Size},{item.Version},{item.Days}");
    }

    public string GetConfigVersion() => items.Find(item => item.AssetBundleName == TablesBundle)?.Version ?? "";

    /// <summary>The beginning of the hash of the tables' bundle, for the version label.</summary>
    public string GetConfigHashShort()
    {
        var hash = "";
        foreach (var item in items.Where(item => item.AssetBundleName == TablesBundle))
        {
            hash = item.Hash;
            if (hash.Length > ShortHashLength)
                return hash[..ShortHashLength];
            DataAnalysis.RecordLogMessage($"[GetConfigHashShort] configure hash is not correct: {hash}");
        }
        if (hash.Length == 0)
            DataAnalysis.RecordLogMessage("[GetConfigHashShort] can't find configure in Version.ini");
        return hash;
    }

    /// <summary>The version of the asset list, without its build number.</summary>
    public string GetAssetInfoVersion() =>
        items.FindLast(item => item.AssetBundleName == Common.AssetFilesName)?.Version.Split('+')[0] ?? "";

    private static VersionInf Entry(string[] fields)
    {
        if (fields is not [var name, var hash, var size, var version, ..])
            throw CommaLines.Malformed(fields);
        string day = fields.Length > 4 ? fields[4] : "0";
        if (!long.TryParse(size, out var bytes) || !long.TryParse(day, out var days))
            throw CommaLines.Malformed(fields);
        return new VersionInf(name, hash, bytes, version, days);
    }

    /// <summary>One bundle; its size is in bytes.</summary>
    public sealed record VersionInf(string AssetBundleName, string Hash, long Size, string Version, long Days = 0);
}
