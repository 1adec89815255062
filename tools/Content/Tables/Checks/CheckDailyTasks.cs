/*
 * Checks the daily tasks that are switched on, which fall into gifts (the targets) and ordinary
 * tasks. Gifts are counted per tier and held against what a new player can complete, then gifts
 * and tasks alike are checked for their type and reward.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every day gets its three gifts, and enough tasks to earn the last.</summary>
public sealed class CheckDailyTasks : TableCheck
{
    private const int Tiers = 3;
    private const int GiftsPerTier = 3;
    private const int ItemsShown = 3;

    protected override void Check()
    {
        var rows = Rows<DailyTaskInfo>().Where(row => row.flag > 0).ToList();
        var gifts = rows.FindAll(row => row.flag == (int)EDailyTaskFlag.EDTF_Target);
        // Counts kinds, not rows: unlocked tasks of types 5, 5 and 8 make 2, so a gift that asks
        // for 3 is reported.
        var kindsAtStart = rows.Except(gifts).Where(task => task.unlockLv == 0).DistinctBy(task => task.completeType).Count();
        // A fault needs a row to be reported on, so the tiers are checked only if there is one.
        if (rows is [var first, ..])
        {
            Require(Enumerable.Range(1, Tiers).All(tier => gifts.Count(gift => gift.groupID == tier) == GiftsPerTier), first,
                "each of the three tiers needs three gifts");
        }
        foreach (var gift in gifts)
        {
            Require(gift is { completeType: (int)EDailyTaskType.EDTT_Target, unlockLv: 0 }, gift,
                "a gift has completeType 999 and unlockLv 0");
            Require(gift.completeParam <= kindsAtStart, gift, $"a new player is offered only {kindsAtStart} kinds of task");
        }
        foreach (var row in rows)
        {
            Require((EDailyTaskType)row.completeType is not (EDailyTaskType.EDTT_RecoverHeart or EDailyTaskType.EDTT_AddFriend), row,
                "the game never counts this type");
            Require(!Rows<DailyBonusInfo>().Any(package => package.id == row.rewardId && package.items.Count > ItemsShown), row,
                $"the panel shows at most {ItemsShown} items of a reward");
        }
    }
}
