namespace Harborbite.Core.Utilities;

/// <summary>The game's folders. All but <see cref="WebAbVersionPath"/> end in a slash.</summary>
public static class TmPath
{
    public const string ConfigureDictName = "Configure";
    public const string ABDictName = "AssetBundles";

    /// <summary>Holds the save and downloaded pictures of players. It is spelled as the system names the files in it.</summary>
    public static string SavePath => Path.GetFullPath(App.Current.Options.DataFolder + "/");

    /// <summary>Holds what came with the program.</summary>
    public static string ResourcePath => App.Current.Options.ContentFolder + "/";

    /// <summary>Holds the downloaded bundles and their lists.</summary>
    public static string AbVersionPath => $"{SavePath}{ABDictName}/{Common.SystemName}/";

    /// <summary>The downloaded copy of the server's version list.</summary>
    public static string WebAbVersionPath => AbVersionPath + "server";
}
