using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.Contests;

/// <summary>
/// What the save keeps of the prizes that contests have paid. Under a clock that ran ahead one may be over too early. It then goes on, and
/// its real end pays what is missing.
/// </summary>
public static class ContestSave
{
    extension(PlayerRuntimeData)
    {
        /// <summary>What the contest's end pays of a prize.</summary>
        public static IReadOnlyList<Reward> DueOfContestPrize(PaidMark contest, IReadOnlyList<Reward> prize) =>
            contest.IsPaid || PrizeOf(contest) is not { } paid
                ? prize
                : Reward.FromOutside(prize.Select(due => due with { Count = due.Count - paid.Items.GetValueOrDefault(due.Item) }));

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
