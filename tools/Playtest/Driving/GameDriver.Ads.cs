using System.Text.Json;
using Harborbite.GameAds;
using Harborbite.Online.Outside;
using Harborbite.Services;
using Harborbite.Services.Analytics;

namespace Harborbite.Playtest.Driving;

// Videos, and the events that the game has recorded.
public sealed partial class GameDriver
{
    public const string CollectButton = "AdScreen/CollectBtn";
    public const string SkipButton = "AdScreen/SkipBtn";

    /// <summary>Watches the video that is on to its end, or skips it, and waits until the game has heard of it.</summary>
    public void WatchVideo(bool skip = false)
    {
        TapWhenReady(skip ? SkipButton : CollectButton);
        WaitUntil(() => !AdsManager.IsShowing);
    }

    /// <summary>The parameters of every event of this name that the file holds for a sink.</summary>
    public List<JsonElement> Events(string name, AnalyticsSink sink = AnalyticsSink.Engagement)
    {
        (Session.Find<IAnalyticsSinks>() as EventLog)?.Flush();
        return
        [
            .. File.ReadLines(ServiceFolder.PathOf(EventLog.FileName)).Select(line => JsonElement.Parse(line))
                .Where(line => line.GetProperty("event").ValueEquals(name) && line.GetProperty("sink").ValueEquals($"{sink}"))
                .Select(line => line.GetProperty("params")),
        ];
    }
}
