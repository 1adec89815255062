using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.TmNetwork;
using Harborbite.Events.Contests;
using Harborbite.Playtest.Maps;
using Harborbite.Services.Calendar;

namespace Harborbite.Playtest.Calendar;

/// <summary>What a player does with any contest: he joins it at once, and collects what the final place pays.</summary>
public abstract class ContestRounds : ILiveFeature
{
    private readonly Dictionary<string, int> scores = [];
    private int run;

    public virtual IReadOnlyList<string> Introductions => [Contest.IntroductionPanel];

    protected abstract EventActivityBaseManager Contest { get; }

    /// <summary>The contest's button on the map.</summary>
    protected abstract string Entry { get; }

    /// <summary>What hands the reward over, in the contest's own panel.</summary>
    protected virtual string Result => $"{Contest.MainPanel}/EventGetRewardPanel";

    private string Kind => $"{Contest.eventType}";

    public virtual bool Answers(string panel, LivePlayer player)
    {
        string join = $"{Contest.IntroductionPanel}/BG/ContinueBtn";
        if (panel == Contest.IntroductionPanel && !CheckNetwork.IsOffline && player.Game.CanTap(join))
        {
            player.Game.Tap(join);
            player.Game.Seconds(1);
            return true;
        }
        if (panel == Common.ModifyNameDialog)
        {
            player.Game.EnterName("Ada");
            return true;
        }
        if (panel != Contest.MainPanel || !player.Game.CanTap(Result))
            return false;
        player.Collect(
            $"place {Contest.SelfRank} in {Kind}-{Contest.CurrentEventSerilaNum} with {Contest.GetSelfScore()} points",
            Contest.GetCurrentRewardsList(Contest.SelfRank), () => player.Game.Tap(Result));
        return true;
    }

    public virtual void Visit(LivePlayer player)
    {
        if (Contest.GetActivityStatus() != EventActivityStatus.IsCanGetReward || !player.Game.CanTap(Entry))
            return;
        player.Note($"looks at the result of {Kind}-{Contest.CurrentEventSerilaNum}");
        player.Game.TapAndSettle(Entry);
        player.Settle();
    }

    public virtual void EndDay(LivePlayer player)
    {
        Run? due = LivePlayer.RunDue(Kind);
        bool isShown = player.Game.IsShown(Entry);

        // One that was joined stays until its result was had; a player without a connection hears of a new one a day later.
        bool mayShow = due is not null || Contest.GetActivityStatus() >= EventActivityStatus.IsAcitve;
        if (isShown ? !mayShow : due?.Start.AddDays(1) < Global.GetServerTimeUtc())
            player.Fault($"{Kind} {(isShown ? "shows" : "does not show")}");
        if (Contest.GetActivityStatus() != EventActivityStatus.IsAcitve)
            return;
        player.Note($"{Kind}-{Contest.CurrentEventSerilaNum}: place {Contest.SelfRank} of {Contest.TempUserGroupList.Count}"
            + $" with {Contest.GetSelfScore()} points");
        WatchRivals(player);
    }

    private void WatchRivals(LivePlayer player)
    {
        if (run != Contest.CurrentEventSerilaNum)
            scores.Clear();
        run = Contest.CurrentEventSerilaNum;
        foreach (UserEventsGroup member in Contest.TempUserGroupList)
        {
            if (member.Score < scores.GetValueOrDefault(member.UserId))
                player.Fault($"the score of {member.UserName} falls from {scores[member.UserId]} to {member.Score}");
            scores[member.UserId] = member.Score;
        }
    }
}
