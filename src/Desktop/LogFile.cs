using System.Text;
using Harborbite.Engine.Storage;

namespace Harborbite.Desktop;

/// <summary>The log in the data folder: a current file and the one before it, each of a bounded size.</summary>
internal sealed class LogFile(string folder) : IDisposable
{
    public const int MaxBytes = 512 * 1024;

    private const int MaxMessageLength = 16 * 1024;

    private readonly Lock writing = new();
    private string? lastMessage;
    private Task appending = Task.CompletedTask;

    public string FilePath { get; } = Path.Combine(folder, "harborbite.log");

    /// <summary>
    /// Adds a line, without waiting for the disk. One that repeats the last is left out: a fault that comes every frame must not push its
    /// cause out.
    /// </summary>
    public void Write(LogLevel level, string message)
    {
        lock (writing)
        {
            if (message == lastMessage)
                return;
            lastMessage = message;
            string shortened = message[..Math.Min(message.Length, MaxMessageLength)];
            byte[] line = Encoding.UTF8.GetBytes($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {level}: {shortened}{Environment.NewLine}");
            appending = appending.ContinueWith(_ => Append(line), TaskScheduler.Default);
        }
    }

    /// <summary>Waits until the disk has all lines.</summary>
    public void Dispose() => appending.Wait();

    private void Append(byte[] line)
    {
        try
        {
            if (File.Exists(FilePath) && new FileInfo(FilePath).Length + line.Length > MaxBytes)
                File.Move(FilePath, Path.ChangeExtension(FilePath, ".old.log"), overwrite: true);
            File.AppendAllBytes(FilePath, line);
        }
        catch (Exception refused) when (SafeFile.IsRefusal(refused))
        {
            // A full disk is no reason to stop playing.
            Console.Error.Write(Encoding.UTF8.GetString(line));
        }
    }
}
