using System.Text.Json;
using Harborbite.Engine.Web;

namespace Harborbite.Core.TmNetwork;

/// <summary>Asks a service for the player's country. Without an address for it, nothing is sent.</summary>
public sealed class ClientCountryDetector
{
    /// <summary>Two letters; empty until a query has found them.</summary>
    public string CountryCode { get; private set; } = "";

    /// <summary>The last query has found a code.</summary>
    public bool IsReady { get; private set; }

    private static string IpTrackerServiceUrl =>
        $"{Addresses.Current.CountryService.TrimEnd('/')}/json?fields=country,countryCode&key={Addresses.Current.CountryServiceKey}";

    public IEnumerator<Wait> QueryCountryCode()
    {
        IsReady = false;
        if (Addresses.Current.CountryService == "")
            yield break;
        WebCall call = WebRequest.Get(IpTrackerServiceUrl).Send();
        yield return Wait.For(call);
        if (call.Reply is { Succeeded: true } reply)
            Read(reply.Text);
        else
            Log.Warning($"请求国家代码错误: {call.Reply?.Error}");
    }

    private void Read(string json)
    {
        try
        {
            if (JsonSerializer.Deserialize<Dictionary<string, string?>>(json)?.GetValueOrDefault("countryCode") is { } code)
            {
                CountryCode = code;
                IsReady = true;
            }
        }
        catch (JsonException fault)
        {
            Log.Warning($"解析国家代码错误: {fault.Message}");
        }
    }
}
