using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.Contests;

/// <summary>
/// What the save keeps of the prizes that contests have paid. Under a clock that ran ahead one may be over too early; it then goes on, and its
/// real end pays what the early one has not.
/// </summary>
public static class ContestSave
{
    extension(PlayerRuntimeData)
    {
        /// <summary>What is left of a prize after all that the contest has paid.</summary>
        public static IReadOnlyList<Reward> LeftOfContestPrize(PaidMark contest, IReadOnlyList<Reward> prize) =>
            PrizeOf(contest) is not { } had ? prize : [.. from reward in prize
                                                          let left = reward.Count - had.Items.GetValueOrDefault(reward.Item)
                                                          where left > 0
                                                          select reward with { Count = left }];

        /// <summary>Notes what a contest pays; the caller saves.</summary>
        public static void NoteContestPrize(PaidMark contest, IReadOnlyList<Reward> paid)
        {
            if (SaveDataRef is not { } record)
                return;
            TmSaveData.EarlyPrize prize = PrizeOf(contest) ?? new() { Contest = $"{contest}" };
            foreach (Reward reward in paid)
                prize.Items[reward.Item] = prize.Items.GetValueOrDefault(reward.Item) + reward.Count;
            record.Aside.EarlyPrizes.Exchange(prize, early => early == prize);
        }
    }

    private static TmSaveData.EarlyPrize? PrizeOf(PaidMark contest) =>
        SaveDataRef?.Aside.EarlyPrizes.Find(prize => prize.Contest == $"{contest}");
}
