namespace Harborbite.Engine.Storage;

/// <summary>Small values by name that outlive the program. Changes reach the disk within a second, and at once on pause and quit.</summary>
public static class StoredSettings
{
    private static SettingsFile File => Session.Get<SettingsFile>();

    public static bool HasKey(string key) => File.Read(key) is not null;

    public static int GetInt(string key, int fallback = 0) => int.TryParse(File.Read(key), out int value) ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) => float.TryParse(File.Read(key), out float value) ? value : fallback;

    public static string GetString(string key, string fallback = "") => File.Read(key) ?? fallback;

    public static void SetInt(string key, int value) => File.Write(key, value.ToString());

    public static void SetFloat(string key, float value) => File.Write(key, value.ToString());

    public static void SetString(string key, string value) => File.Write(key, value);

    public static void DeleteKey(string key) => File.Remove(key);

    public static void DeleteAll() => File.Clear();

    /// <summary>Has what has changed written now.</summary>
    public static void Save() => File.Flush();
}
