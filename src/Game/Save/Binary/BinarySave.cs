using Harborbite.Core.Utilities;
using Harborbite.Engine.Storage;

namespace Harborbite.Save.Binary;

/// <summary>
/// Small records that stay on this device, one to an MS-NRBF file. A record is a class marked <see cref="SerializableAttribute"/> with
/// a constructor without arguments; its fields may be numbers, flags, texts, dates, enumerations, arrays, lists, maps and such records.
/// </summary>
public static class BinarySave
{
    /// <summary>All such files in the player's folder.</summary>
    public const string Pattern = Folder + "*" + Extension;

    private const string Folder = "data/";
    private const string Extension = ".bin";

    /// <summary>
    /// Has the file replaced in one step, without waiting for the disk; false for a record that no file can hold, which leaves the old one.
    /// </summary>
    public static bool Save<T>(T? objectToSave, string key)
        where T : class => SaveToFile(objectToSave, key);

    /// <inheritdoc cref="Save"/>
    public static bool SaveToFile<T>(T? objectToSave, string fileName)
        where T : class
    {
        try
        {
            FileWriter.For(PathOf(fileName)).Replace(NrbfWriter.Write(objectToSave));
            return true;
        }
        catch (NotSupportedException mistake)
        {
            Log.Error($"Save failed. Error: {mistake.Message}");
        }
        return false;
    }

    /// <summary>The stored record; null when there is none, or the file holds anything else.</summary>
    public static T? Load<T>(string key)
        where T : class
    {
        try
        {
            if (FileWriter.For(PathOf(key)).Read() is { } content)
                return NrbfReader.Read<T>(content);
            Log.Info($"Load failed. Error: there is no file \"{key}\" yet.");
            return null;
        }
        catch (Exception error)
        {
            // The decoder answers a damaged file with exceptions of many kinds, and all mean the same here.
            Log.Warning($"Load failed. Error: {error.Message}");
            return null;
        }
    }

    private static string PathOf(string key) => $"{TmPath.SavePath}{Folder}{key}{Extension}";
}
