using Harborbite.Engine.Storage;

namespace Harborbite.Desktop;

/// <summary>
/// Remembers whether the player left the game in full screen. The settings are left alone while another program holds them: the game would
/// take them for empty.
/// </summary>
internal static class FullScreen
{
    private const string Key = "FullScreen";

    /// <summary>How long the window may wait for the settings.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(0.2);

    private static bool HasSettings => Session.Get<StoredFiles>() is { IsDone: true, Refused: null };

    public static bool WasOn()
    {
        StoredFiles files = Session.Get<StoredFiles>();
        files.Read();
        files.GiveTime(patience);
        return HasSettings && StoredSettings.GetInt(Key) != 0;
    }

    public static void Remember(bool isOn)
    {
        if (HasSettings)
            StoredSettings.SetInt(Key, isOn ? 1 : 0);
    }
}
