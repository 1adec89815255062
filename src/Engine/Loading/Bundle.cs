using System.IO.Compression;
using Harborbite.Engine.Audio;

namespace Harborbite.Engine.Loading;

/// <summary>A file of assets: a zip archive with one entry for each.</summary>
public sealed class Bundle : IAssetSource, IDisposable
{
    private static readonly DateTimeOffset fixedStamp = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly ZipArchive archive;
    private readonly Lock reading = new();

    /// <exception cref="InvalidDataException">The file is no bundle.</exception>
    public Bundle(string file)
        : this(Path.GetFileName(file), ZipFile.OpenRead(file))
    {
    }

    /// <summary>A bundle whose file is not on the disk yet.</summary>
    /// <exception cref="InvalidDataException">The content is no bundle.</exception>
    public Bundle(string name, byte[] content)
        : this(name, new ZipArchive(new MemoryStream(content, writable: false)))
    {
    }

    private Bundle(string name, ZipArchive archive)
    {
        Name = name;
        this.archive = archive;
    }

    public string Name { get; }

    public IEnumerable<string> Entries => archive.Entries.Select(entry => entry.FullName);

    /// <summary>The bytes of a bundle. The same entries always give the same bytes, and so the same hash.</summary>
    public static byte[] Pack(IEnumerable<KeyValuePair<string, byte[]>> entries)
    {
        using var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach ((string name, byte[] data) in entries.OrderBy(entry => entry.Key, StringComparer.Ordinal))
            {
                ZipArchiveEntry entry =
                    archive.CreateEntry(name, IsDense(name) ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = fixedStamp;
                using Stream stream = entry.Open();
                stream.Write(data);
            }
        }
        return bytes.ToArray();
    }

    public bool Contains(string entry) => archive.GetEntry(entry) is not null;

    public IEnumerable<string> EntriesOf(string bundleName) => bundleName == Name ? Entries : [];

    public byte[]? Read(string entry)
    {
        lock (reading)
        {
            if (archive.GetEntry(entry) is not { } found)
                return null;
            byte[] data = new byte[found.Length];
            using Stream stream = found.Open();
            stream.ReadExactly(data);
            return data;
        }
    }

    public void Dispose() => archive.Dispose();

    /// <summary>Samples and enciphered tables hardly shrink, and are read sooner as they are.</summary>
    private static bool IsDense(string entry) => entry.EndsWith($".{SoundClip.Kind}") || entry.EndsWith($".{TextAsset.Kind}");
}
