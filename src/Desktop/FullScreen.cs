using Harborbite.Engine.Storage;

namespace Harborbite.Desktop;

/// <summary>
/// Remembers whether the player left the game in full screen. The settings are left alone as long as the game waits for them: it would take
/// them for empty.
/// </summary>
internal static class FullScreen
{
    private const string Key = "FullScreen";

    /// <summary>How long the first picture waits for the settings. On a busy computer they may come later.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(0.2);

    private static bool HasSettings => Session.Get<StoredFiles>().IsSettled;

    /// <summary>Null as long as the settings have not been read.</summary>
    public static bool? WasOn => HasSettings ? StoredSettings.GetInt(Key) != 0 : null;

    public static void AwaitSettings()
    {
        FilePreloader preloader = Session.Get<FilePreloader>();
        preloader.Start();
        preloader.WaitForReads(timeout);
    }

    public static void Remember(bool isOn)
    {
        if (HasSettings)
            StoredSettings.SetInt(Key, isOn ? 1 : 0);
    }
}
