namespace Harborbite.Resources;

/// <summary>Where an entry of the server's list stands in the update.</summary>
public enum EAbUpdateStatus
{
    /// <summary>As it was read.</summary>
    EAUS_Invaild,

    /// <summary>Outdated, and waiting for a download.</summary>
    EAUS_Slient,

    /// <summary>Taken by a downloader.</summary>
    EAUS_PreUpdate,
    EAUS_Finished,
}

/// <summary>One bundle's entry in a version list. Its length is in bytes.</summary>
public sealed record HbAbVersionInfo(string mAbName, string mAbHash = "", long mAbLenght = 0, string mAbVersion = "", long mDay = 0)
{
    public EAbUpdateStatus mStatus { get; set; }

    public string mUrl => DownloadServer.GetResourceRoot() + mAbName;

    /// <summary>Tells the newer of two entries: the day or, without one, the last number of the version.</summary>
    public long Age => mDay != 0 ? mDay : NumberOrZero(mAbVersion.Split('.')[^1]);

    /// <exception cref="FormatException">The length is not a number.</exception>
    public static HbAbVersionInfo Parse(string line)
    {
        string[] fields = line.Split(',');
        if (fields is not [var name, var hash, var length, var version, .. var rest])
            return new HbAbVersionInfo(fields[0]);
        if (!long.TryParse(length, out long bytes) || bytes < 0)
            throw new FormatException($"The line \"{line}\" has no length.");
        string? dayInVersion = version.Split('.') is [_, _, _, var fourth] ? fourth : null;
        string? day = rest.FirstOrDefault() ?? dayInVersion;
        return new HbAbVersionInfo(name, hash, bytes, version, NumberOrZero(day));
    }

    public bool Describes(ReadOnlySpan<byte> content) =>
        content.Length == mAbLenght && BundleFiles.HashOf(content).Equals(mAbHash, StringComparison.OrdinalIgnoreCase);

    public override string ToString() => $"{mAbName},{mAbHash},{mAbLenght},{mAbVersion},{mDay}";

    private static long NumberOrZero(string? text) => long.TryParse(text, out long number) ? number : 0;
}
