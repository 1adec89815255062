using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Harborbite.Engine.Storage;

namespace Harborbite.Content;

/// <summary>Keeps the results of slow work from run to run, so that only what has changed is done again.</summary>
public sealed class JobCache(string projectFolder, string folder)
{
    private readonly ConcurrentDictionary<string, byte[]> codeHashes = new();
    private readonly ConcurrentDictionary<string, bool> used = new();
    private readonly Disk disk = new();

    /// <summary>The result for this input, made now or in an earlier run. A null result, after a fault, is not kept.</summary>
    /// <param name="input">All that the result depends on, such as the text of a source.</param>
    /// <param name="code">
    /// The project's folders whose code does the work, such as "tools/Content/Art"; a change there has it done again.
    /// </param>
    public byte[]? GetOrMake(string input, IEnumerable<string> code, Func<byte[]?> make)
    {
        IEnumerable<byte> codeHash = code.SelectMany(codeFolder => codeHashes.GetOrAdd(codeFolder, HashCode));
        byte[] key = [.. codeHash, .. Encoding.UTF8.GetBytes(input)];
        string file = Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(key)));
        used[file] = true;
        if (File.Exists(file))
            return disk.Retry(Disk.LongTimeout, () => File.ReadAllBytes(file));

        byte[]? result = make();
        if (result is not null)
        {
            Directory.CreateDirectory(folder);
            string unfinished = $"{file}.{Environment.CurrentManagedThreadId}";
            File.WriteAllBytes(unfinished, result);

            // Windows refuses this while another job with the same input reads the file, or a virus scanner does.
            disk.Retry(Disk.LongTimeout, () => File.Move(unfinished, file, overwrite: true));
        }
        return result;
    }

    /// <summary>Deletes the results that this run did not ask for.</summary>
    public void Prune()
    {
        foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
        {
            if (!used.ContainsKey(file))
                disk.Retry(Disk.LongTimeout, () => File.Delete(file));
        }
    }

    private byte[] HashCode(string codeFolder)
    {
        string path = Path.Combine(projectFolder, codeFolder);
        string[] files = Directory.Exists(path) ? Directory.GetFiles(path, "*.cs", SearchOption.AllDirectories) : [];
        return SHA256.HashData([.. files.Order(StringComparer.Ordinal).SelectMany(File.ReadAllBytes)]);
    }
}
