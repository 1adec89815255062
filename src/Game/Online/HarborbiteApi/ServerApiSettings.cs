using System.Collections.Frozen;
using Harborbite.Engine.Storage;

namespace Harborbite.Online.HarborbiteApi;

/// <summary>Where the game server is, and how the addresses of its calls are written.</summary>
public static class ServerApiSettings
{
    /// <summary>The stored setting that points the game at a real server.</summary>
    public const string AddressSetting = "GameServerAddress";

    /// <summary>Where the stand-in answers. No network knows this name.</summary>
    public const string LocalAddress = "https://game.harborbite.invalid";

    private static readonly FrozenSet<string> languages =
        ("af ar be bg ca cs da de el en es et eu fi fo fr he hu id is it ja ko lt lv nl nn pl pt ro ru sk sl sr sv th tr uk vi zh")
            .Split(' ').ToFrozenSet();

    /// <summary>Every call carries the session ticket, so plain http is only taken for this computer.</summary>
    public static string BaseAddress =>
        Uri.TryCreate(StoredSettings.GetString(AddressSetting), UriKind.Absolute, out Uri? address)
        && (address is { Scheme: "https" } or { Scheme: "http", IsLoopback: true })
            ? address.AbsoluteUri.TrimEnd('/')
            : LocalAddress;

    /// <summary>The system's language as the server names it.</summary>
    public static string GetLanguageCode() => HostDevice.Language.Split('-') switch
    {
        ["zh", "TW" or "HK" or "MO" or "Hant", ..] => "zh-yue",
        ["no" or "nb", ..] => "nn",
        ["hr" or "sh", ..] => "sr",
        [var code, ..] when languages.Contains(code) => code,
        _ => "en",
    };

    public static string GetFullUrl(string apiCall) => BaseAddress + apiCall;

    public static string GetFullUrlWithParams(string apiCall, object?[] pathParams, params (string Key, object? Value)[] queryParams)
    {
        string path = string.Concat(pathParams.Select(value => "/" + Escape(value)));
        string query = string.Join('&', queryParams.Select(pair => $"{pair.Key}={Escape(pair.Value)}"));
        return GetFullUrl(apiCall) + path + (query == "" ? "" : "?" + query);
    }

    private static string Escape(object? value) => Uri.EscapeDataString($"{value}");
}
