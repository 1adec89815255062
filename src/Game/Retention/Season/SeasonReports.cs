/*
 * Sends the season's analytics events, for a bought gold ticket and for a stage reward, through
 * DataAnalysis. Both start from SeasonParams, which reads the running season at the moment of
 * sending.
 */
using Harborbite.Analytics;

namespace Harborbite.Retention.Season;

/// <summary>The analytics events of the season pass.</summary>
public static class SeasonReports
{
    extension(DataAnalysis)
    {
        public static void RecordSeasonDataPayEvent() => DataAnalysis.SendWithTwin("seasonGoldTicketPurchased", SeasonParams());

        public static void RecordSeasonDataGetRewardEvent()
        {
            EventParams parameters = SeasonParams();
            parameters["hasSeasonTicket"] = $"{BattlePassActivity.Instance.GetBattlePassDataTicksState()}";
            DataAnalysis.SendWithTwin("seasonStageReached", parameters);
        }
    }

    /// <summary>
    /// Builds a new set at each call, so the ticket flag added for rewards stays out of the
    /// purchase event.
    /// </summary>
    private static EventParams SeasonParams() => new()
    {
        ["seasonName"] = $"{(BattlePassActivity.ActivityType)BattlePassActivity.Instance.GetActivityType()}",
        ["seasonStage"] = BattlePassActivity.Instance.GetBattlePassCurLevel(),
    };
}
