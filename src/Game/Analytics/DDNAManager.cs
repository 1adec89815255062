namespace Harborbite.Analytics;

/// <summary>The engagement service, which announces events, offers and level locks.</summary>
[NotYet]
public static partial class DDNAManager
{
    public static string UserID => "";

    public static string DeviceToken => "";

    /// <summary>The id of the level from which on a campaign holds the player back, or -1.</summary>
    public static int GetLockLevelID(out int lastDay) => lastDay = -1;

    public static void CheckAndOpenNoticeImgMsg()
    {
    }
}
