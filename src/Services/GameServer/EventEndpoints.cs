using System.Text.Json;
using Harborbite.Core;
using Harborbite.Items;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.Services.Calendar;
using ApiCalls = Harborbite.Online.HarborbiteApi.ServerApi.ApiCalls;

namespace Harborbite.Services.GameServer;

/// <summary>Describes the runs of the calendar's events, old ones too: an earned result waits until it is claimed.</summary>
internal sealed class EventEndpoints : IServerEndpoints
{
    private const int SecondsOfResults = 86400;

    public Dictionary<string, Func<ServerCall, object?>> Routes => new()
    {
        [ApiCalls.GetTournamentData] = call => Describe("tournament", call.Path),
        [ApiCalls.GetGoldenHatData] = call => Describe("goldenhat", call.Path),
        [ApiCalls.GetEventData] = call => Describe(call.Path[0], call.Path[1..]),
    };

    /// <summary>A run as the game's records have it.</summary>
    public static T Describe<T>(Run run)
        where T : EventDetail, new() => new()
        {
            eventId = run.Id,
            eventName = run.Kind,
            startTime = Seconds(run.Start),
            endTime = Seconds(run.End),
            resultTime = Seconds(run.Results),
            resultDuration = SecondsOfResults,
            eventStatus = StatusOf(run),
            rewards = RewardsOf(run),
            stages = [.. run.Event.stageWins.Zip(run.Event.stageRewards, (wins, package) => new Stage(wins, ItemsOf(package)))],
        };

    /// <summary>What the places pay, from the first.</summary>
    public static List<Dictionary<int, int>> RewardsOf(Run run) => run.Event.rewards.ConvertAll(ItemsOf);

    /// <summary>The run whose number is all that follows the call's own path.</summary>
    /// <exception cref="JsonException">There is no such run.</exception>
    public static Run FindRun(string kind, string[] path)
    {
        Run? run = path.Length == 1 && int.TryParse(path[0], out int id) ? LocalCalendar.Find(kind, id) : null;
        return run ?? throw new JsonException($"There is no such run of {kind}.");
    }

    private static GetEventDataResult Describe(string kind, string[] path) => Describe<GetEventDataResult>(FindRun(kind, path));

    private static string StatusOf(Run run)
    {
        DateTime now = Global.GetServerTimeUtc();
        if (now < run.End)
            return "ACTIVE";
        return now < run.Results ? "PENDING" : "RESULT_READY";
    }

    private static long Seconds(DateTime time) => (long)SaveDates.SecondsSince1970(time);

    private static Dictionary<int, int> ItemsOf(int package) =>
        Reward.Package(package).ToDictionary(reward => reward.Item, reward => reward.Count);
}
