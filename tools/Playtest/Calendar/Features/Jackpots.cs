/*
 * Plays the lucky wheel when its panel comes up and checks what it pays. TryAnswer takes one step
 * per call: the first tap sets the wheel rolling, and a later call that finds it rolling hands
 * over to StopWheel. That one reads the balances on both sides of its tap, so the prize is judged
 * by what reaches the wallet. EndDay holds the entry button against the calendar.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Retention.Jackpot;
using Harborbite.UI;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>The jackpot shows in its days, and each wheel that opens after a win is spun to its end.</summary>
public sealed class Jackpots : ILiveFeature
{
    private const string Entry = "JackpotBtn";
    private const string Button = $"{Common.LuckyWheelPanel}/BG/PlayBtn";

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    public bool TryAnswer(string panel, LivePlayer player)
    {
        if (panel != Common.LuckyWheelPanel)
            return false;
        // True without a tap claims the panel while its button is not ready. False would leave it
        // unanswered, and such panels are closed.
        if (!player.Game.CanTap(Button))
            return true;
        if (UIManager.GetExistencePanelByName<LuckyWheelCtrl>(panel) is { State: LuckyWheelState.IsRolling })
            StopWheel(player);
        else
            player.Game.Tap(Button);
        return true;
    }

    public void EndDay(LivePlayer player) => player.CheckEntry("jackpot", Entry);

    /// <summary>Luck is no income: each spin counts the diamonds that it brings on average.</summary>
    private static Reward MeanJackpot(StageInfo wheel)
    {
        // Takes the first diamond prize and throws if the wheel has none. With 50 diamonds at
        // weight 1 of 20 in all, the mean is 2.5, rounded up to 3.
        RewardsInfo jackpot = wheel.rewards.First(prize => prize.itemId == Reward.Diamonds);
        return new(Reward.Diamonds, (int)Math.Ceiling((double)jackpot.num * jackpot.wt / wheel.rewards.Sum(prize => prize.wt)));
    }

    private static int[] Balances(StageInfo wheel) => [.. wheel.rewards.Select(prize => Wallet.Balance(prize.itemId))];

    private static void StopWheel(LivePlayer player)
    {
        // Needs a won wheel, or Value throws.
        StageInfo wheel = Jackpot.WonWheel!.Value;
        int[] before = Balances(wheel);
        player.Game.Tap(Button);
        player.Game.Frames(2);
        int[] after = Balances(wheel);

        List<Reward> paid = [];
        foreach ((int slot, RewardsInfo prize) in wheel.rewards.Index())
        {
            int count = after[slot] - before[slot];
            if (count == prize.num)
                paid.Add(new Reward(prize.itemId, count));
            else if (count != 0)
                player.Fault($"wheel {wheel.id} paid {count} of item {prize.itemId} in place of {prize.num}");
        }
        if (paid.Count != 1 || Jackpot.GetVezevSequenWinTimes() != 0)
            player.Fault($"wheel {wheel.id} paid {paid.Count} prizes and left {Jackpot.GetVezevSequenWinTimes()} wins");

        // An event that begins meanwhile may welcome him with more.
        if (player.TryQuit() && Balances(wheel).Zip(after).Any(balance => balance.First < balance.Second))
            player.Fault($"wheel {wheel.id}'s prize is gone after quitting");
        player.Note($"wheel {wheel.id} pays {string.Join(" and ", paid)}");
        // The mean stands in for diamonds even when the spin paid something else.
        player.CountIncome(paid, asIncome: [.. paid.Where(prize => prize.Item != Reward.Diamonds), MeanJackpot(wheel)]);
    }
}
