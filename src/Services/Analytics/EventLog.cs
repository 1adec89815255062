using System.Collections.Concurrent;
using System.Collections.Frozen;
using System.Text.Json;
using System.Text.Json.Serialization;
using Harborbite.Engine.Storage;
using Harborbite.Online.Outside;

namespace Harborbite.Services.Analytics;

/// <summary>
/// Stands in for every service that collects events: each becomes a line of JSON in a local file, written on another thread.
/// A full file takes the place of the one before it, so there are never more than two.
/// </summary>
public sealed class EventLog : IAnalyticsSinks, IDisposable
{
    public const string FileName = "events.jsonl";
    public const string OlderFileName = "events.old.jsonl";
    public const int MaxFileBytes = 1 << 20;

    private const string Withheld = "(withheld)";

    /// <summary>The parameters that prove something to a service, and so belong in no file.</summary>
    private static readonly FrozenSet<string> secrets = ["transactionReceipt", "transactionReceiptSignature"];

    [ProcessWide("Read-only once used, and it caches what is costly to find out about a type.")]
    private static readonly JsonSerializerOptions format = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    private readonly string path = ServiceFolder.PathOf(FileName);
    private readonly string olderPath = ServiceFolder.PathOf(OlderFileName);
    private readonly App app = App.Current;
    private readonly Disk disk = Session.Get<Disk>();
    private readonly ConcurrentQueue<Line> waiting = new();
    private Task writing = Task.CompletedTask;
    private bool hasWarned;

    public void Send(AnalyticsSink sink, string eventName, IReadOnlyDictionary<string, object?> parameters)
    {
        if (!app.Options.KeepsFiles)
            return;
        waiting.Enqueue(new Line(Time.UtcNow, $"{sink}", eventName, parameters));
        writing = writing.ContinueWith(_ => WriteWaiting(), TaskScheduler.Default);
    }

    /// <summary>Waits until all that was sent is in the file.</summary>
    public void Flush() => writing.Wait();

    void IDisposable.Dispose() => Flush();

    private static byte[] Encode(Line line)
    {
        var shown = line.Params.ToDictionary(entry => entry.Key, entry => secrets.Contains(entry.Key) ? Withheld : entry.Value);
        return [.. JsonSerializer.SerializeToUtf8Bytes(line with { Params = shown }, format), (byte)'\n'];
    }

    private void WriteWaiting()
    {
        try
        {
            while (!waiting.IsEmpty)
                disk.Retry(hasWarned ? default : Disk.ShortTimeout, WriteToFile);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            waiting.Clear();
            if (!hasWarned)
                app.Post(() => Log.Warning($"Analytics events cannot be written, and are dropped: {error.Message}"));
            hasWarned = true;
        }
    }

    private void WriteToFile()
    {
        bool isFull = !TryWriteAll();
        if (isFull)
            File.Move(path, olderPath, overwrite: true);
    }

    /// <summary>Appends the waiting lines; false if the file is full before the last.</summary>
    private bool TryWriteAll()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.Read);
        while (waiting.TryPeek(out Line? line))
        {
            byte[] bytes = Encode(line);
            bool fitsInAnyFile = bytes.Length <= MaxFileBytes;
            if (fitsInAnyFile && file.Position + bytes.Length > MaxFileBytes)
                return false;
            if (fitsInAnyFile)
                file.Write(bytes);
            waiting.TryDequeue(out _);
        }
        return true;
    }

    private sealed record Line(
        [property: JsonPropertyName("time")] DateTime Time,
        [property: JsonPropertyName("sink")] string Sink,
        [property: JsonPropertyName("event")] string Event,
        [property: JsonPropertyName("params")] IReadOnlyDictionary<string, object?> Params);
}
