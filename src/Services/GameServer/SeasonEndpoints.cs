/*
 * Builds the reply for one season: its times come from EventEndpoints, its stages from the table
 * rows of the season's kind. KindOf derives that kind from the run's start alone, and
 * LocalGameServer uses it for the avatar frame too, so ladder, name and frame agree.
 */
using Harborbite.ConfigureTable;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Services.Calendar;
using ApiCalls = Harborbite.Online.HarborbiteApi.ServerApi.ApiCalls;

namespace Harborbite.Services.GameServer;

/// <summary>Tells the ladder of a season.</summary>
internal sealed class SeasonEndpoints : IServerEndpoints
{
    private const int TreasureSeason = 1;
    private const int WinterSeason = 2;
    private const int FirstWinterMonth = 11;
    private const int LastWinterMonth = 2;

    public Dictionary<string, Func<ServerCall, object?>> Routes => new()
    {
        [ApiCalls.GetSeasonData] = call => Describe(EventEndpoints.FindRun("season", call.Path)),
    };

    public static int KindOf(Run season)
    {
        // Winter runs over the turn of the year, from November to February, hence "or" and not
        // "and". A season that starts in February stays a winter season to its end.
        bool isWinter = season.Start.Month is >= FirstWinterMonth or <= LastWinterMonth;
        return isWinter ? WinterSeason : TreasureSeason;
    }

    public static string NameOf(Run season) => KindOf(season) == WinterSeason ? "ChristmasSeason" : "TreasureSeason";

    private static GetSeasonDataResult Describe(Run run)
    {
        EventDetail times = EventEndpoints.Describe<GetEventDataResult>(run);
        // The kind is the key of the table's rows, so its numbers must match them.
        List<SeasonStage> stages = CDManager.Table<SeasonStageInfoTable>().Of(KindOf(run))
            .ConvertAll(row => new SeasonStage(row.stage, row.score, RewardOf(row.gold), RewardOf(row.free)));
        return new GetSeasonDataResult(run.Id, NameOf(run), times.startTime, times.endTime, times.resultTime, stages);
    }

    /// <summary>
    /// An empty list gives no reward at all. One item makes type 0, two or more make type 1.
    /// </summary>
    private static SeasonStageReward? RewardOf(List<List<int>> items) =>
        items.Count == 0 ? null : new SeasonStageReward(text: 0, type: items.Count > 1 ? 1 : 0, [.. items.Select(ItemOf)]);

    /// <summary>
    /// Each item is a pair, the id first and then the count; a shorter list would throw here.
    /// </summary>
    private static StageRewardItem ItemOf(List<int> item)
    {
        int id = item[0];
        int count = item[1];
        return new StageRewardItem(CDManager.Table<BoosterInfoTable>().GetPropEffectType(id), id, [count, count]);
    }
}
