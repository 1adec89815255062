using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Harborbite.Engine.Storage;

namespace Harborbite.Save.TolmiraFile;

/// <summary>The content of a data file, in memory.</summary>
public abstract class TmFileReadResultBase
{
    /// <summary>Where it is written back to.</summary>
    public string? UpdateFullPath { get; set; }

    /// <exception cref="FormatException">The text is damaged; so with the exceptions of the cipher and of JSON.</exception>
    public abstract void Parse(TextReader data);

    public abstract void Packet(TextWriter stream);
}

/// <summary>Moves a data file's content between the disk and memory. A failure is logged and answered with false.</summary>
public class TmFileBase
{
    public virtual bool Read(string fullPath, TmFileReadResultBase result)
    {
        result.UpdateFullPath = fullPath;
        try
        {
            using TextReader text = FileWriter.For(fullPath).OpenText() ?? throw new FileNotFoundException("There is no such file.");
            return TryParse(fullPath, text, result);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"Read file {fullPath} error: {error.Message}");
            return false;
        }
    }

    public virtual bool Write(TmFileReadResultBase result) => result.UpdateFullPath is { } path && TryWrite(path, result);

    /// <summary>False if the text is damaged.</summary>
    protected static bool TryParse(string path, TextReader text, TmFileReadResultBase result)
    {
        if (TryParse(text, result, out string damage))
            return true;
        Log.Warning($"Read file {path} error: {damage}");
        return false;
    }

    /// <summary>The same without a word in the log, on any thread.</summary>
    protected static bool TryParse(TextReader text, TmFileReadResultBase result, out string damage)
    {
        damage = "";
        try
        {
            result.Parse(text);
            return true;
        }
        catch (Exception error) when (error is FormatException or CryptographicException or JsonException)
        {
            damage = error.Message;
            return false;
        }
    }

    protected static bool TryWrite(string path, TmFileReadResultBase result)
    {
        using var text = new StringWriter { NewLine = "\n" };
        result.Packet(text);
        FileWriter file = FileWriter.For(path);
        file.Replace(Encoding.UTF8.GetBytes(text.ToString()));
        file.Wait();
        return file.Failure is null;
    }
}
