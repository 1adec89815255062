using Harborbite.Engagement;
using Harborbite.Engine.Storage;

namespace Harborbite.Resources;

/// <summary>Where bundles are downloaded from. Unless an address is set, the game has all that it needs and asks for nothing.</summary>
public static class DownloadServer
{
    /// <summary>The stored setting that holds the server's address.</summary>
    public const string AddressSetting = "DownloadServer";

    public static bool IsSet => FirebaseManager.Channel.resourceUrl != "" || StoredSettings.GetString(AddressSetting) != "";

    public static string GetChannelUrl() => FirebaseManager.Channel.resourceUrl is { Length: > 0 } address
        ? address
        : $"{StoredSettings.GetString(AddressSetting).TrimEnd('/')}/{Common.PlatformName}";

    /// <summary>The folder on the server that holds the list and the bundles of this version of the game.</summary>
    public static string GetResourceRoot() => $"{GetChannelUrl()}/ZEL/{HarborbiteGame.Version}/";

    public static string GetABVersionUrl() => GetResourceRoot() + Common.VersionFileName;
}
