using System.Runtime.InteropServices;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Web;

namespace Harborbite.Engine;

/// <summary>The computer that the game runs on.</summary>
public static class HostDevice
{
    internal const string IdSetting = "DeviceId";

    /// <summary>
    /// Letters and digits that tell this data folder from all others. Drawn at random once; says nothing about the player.
    /// </summary>
    public static string Id => StoredSettings.HasKey(IdSetting) ? StoredSettings.GetString(IdSetting) : CreateId();

    /// <summary>Whether the player always has this identifier, and not only as long as another program holds his settings.</summary>
    public static bool IsKnown => Session.Get<StoredFiles>().IsKnown(SettingsFile.Name);

    /// <summary>The language that the player has chosen for the system, such as "en", "pt-BR" or "zh-TW".</summary>
    public static string Language => App.Current.Options.SystemLanguage;

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static string Model => $"Desktop ({RuntimeInformation.OSArchitecture})";

    /// <summary>Opens a web address or a "mailto:" link. Refuses anything else, which could start a program.</summary>
    public static bool OpenAddress(string? address)
    {
        if (Network.IsWebAddress(address) || address?.StartsWith("mailto:") == true)
            return App.Current.Options.OpenAddress?.Invoke(address!) ?? false;
        Log.Warning($"\"{address}\" is not an address that may be opened.");
        return false;
    }

    private static string CreateId()
    {
        AppOptions options = App.Current.Options;
        string id = options.NewDeviceId ?? $"device{(uint)options.Seed}";
        StoredSettings.SetString(IdSetting, id);
        StoredSettings.Save();
        return id;
    }
}
