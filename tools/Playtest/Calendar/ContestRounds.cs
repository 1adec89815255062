/*
 * Plays the part of a contestant and checks the contest while doing so. A subclass names the
 * contest and its map button, and may change what is due and where it is collected. Visit opens a
 * contest whose reward waits, TryAnswer deals with the panels that come up, and EndDay checks the
 * map button, the invitation and the rivals' scores. The last run paid is remembered, so that
 * CountLateReward does not count a reward that was already collected.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Core.TmNetwork;
using Harborbite.Events.Contests;
using Harborbite.Items;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Calendar;

/// <summary>What a player does with any contest: he joins it at once, and collects what the final place pays.</summary>
public abstract class ContestRounds : ILiveFeature
{
    /// <summary>
    /// The last score seen for each user id, valid only for the run whose number is kept below.
    /// </summary>
    private readonly Dictionary<string, int> scores = [];
    private int run;
    /// <summary>
    /// The run whose reward was counted last, whether it was collected by hand or came by itself.
    /// </summary>
    private int paidRun;

    public virtual IReadOnlyList<string> Introductions => [Contest.IntroductionPanel];

    protected abstract EventActivityBaseManager Contest { get; }

    /// <summary>The contest's button on the map.</summary>
    protected abstract string Entry { get; }

    /// <summary>What hands the reward over, in the contest's own panel.</summary>
    protected virtual string Result => $"{Contest.MainPanel}/EventGetRewardPanel";

    /// <summary>What the end of the contest pays.</summary>
    protected virtual IReadOnlyList<Reward> Due => Contest.OwnRewards;

    private string Kind => $"{Contest.eventType}";

    public virtual bool TryAnswer(string panel, LivePlayer player)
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
        if (panel != Contest.MainPanel)
            return false;
        // The result cannot be tapped yet. The panel still counts as answered while a reward is
        // waiting, though nothing is collected; in any other state it does not.
        if (!player.Game.CanTap(Result))
            return Contest.GetActivityStatus() == EventActivityStatus.IsCanGetReward;
        // Noted here so that CountLateReward, which compares this number, passes over the same
        // run.
        paidRun = Contest.CurrentEventSerilaNum;
        string place = $"place {Contest.SelfRank} in {Kind}-{paidRun}";
        player.Note($"collects what {place} pays for {Contest.GetSelfScore()} points");
        player.Collect(place, Due, () => player.Game.Tap(Result));
        return true;
    }

    /// <summary>
    /// Only opens the contest from the map; the reward itself is collected in TryAnswer, when the
    /// main panel is answered.
    /// </summary>
    public virtual void Visit(LivePlayer player)
    {
        if (Contest.GetActivityStatus() != EventActivityStatus.IsCanGetReward || !player.Game.CanTap(Entry))
            return;
        player.Note($"looks at the result of {Kind}-{Contest.CurrentEventSerilaNum}");
        player.Game.TapAndSettle(Entry);
        player.Settle();
    }

    public virtual bool TryEnterLevel(LivePlayer player) => false;

    public virtual void EndDay(LivePlayer player)
    {
        // This leans on the order of the enum: the running state and those after it count as
        // joined. Moving a state across that border changes both checks below.
        bool isJoined = Contest.GetActivityStatus() >= EventActivityStatus.IsAcitve;
        player.CheckEntry(Kind, Entry, isLeft: isJoined);
        player.NoteMeeting($"the invitation to {Kind}", LivePlayer.RunDue(Kind), isJoined);
        if (Contest.GetActivityStatus() != EventActivityStatus.IsAcitve)
            return;
        player.Note($"{Kind}-{Contest.CurrentEventSerilaNum}: place {Contest.SelfRank} of {Contest.TempUserGroupList.Count}"
            + $" with {Contest.GetSelfScore()} points");
        CheckRivals(player);
    }

    /// <summary>Counts a reward that has come by itself, because nobody came for it in time.</summary>
    protected void CountLateReward(LivePlayer player)
    {
        // Counts only a run that is marked as paid, has not been counted yet and owes something.
        // If run 4 was the last one counted and run 5 is now paid, run 5 is counted once, and
        // later calls for it return here.
        if (!Contest.Mark.IsPaid || paidRun == Contest.CurrentEventSerilaNum || Due.Count == 0)
            return;
        paidRun = Contest.CurrentEventSerilaNum;
        player.Note($"is brought what place {Contest.SelfRank} in {Kind}-{paidRun} pays");
        player.CountIncome(Due);
    }

    private void CheckRivals(LivePlayer player)
    {
        // Scores start again with each run, so the old ones have to go, or a rival's fresh start
        // would look like a fall.
        if (run != Contest.CurrentEventSerilaNum)
            scores.Clear();
        run = Contest.CurrentEventSerilaNum;
        foreach (UserEventsGroup member in Contest.TempUserGroupList)
        {
            // A rival not seen before is compared with zero. After 150 points, another 150 pass
            // and 120 are a fault.
            if (member.Score < scores.GetValueOrDefault(member.UserId))
                player.Fault($"the score of {member.UserName} falls from {scores[member.UserId]} to {member.Score}");
            scores[member.UserId] = member.Score;
        }
    }
}
