using Harborbite.Core.CommonDefine;
using Harborbite.Events.PiggyBank;
using Harborbite.Items;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>The piggy bank shows in its days and in no others, and is bought on its last by whoever has met it.</summary>
public sealed class PiggyBanks : ILiveFeature
{
    private const string Entry = "ActivityForPiggyBankEnter";
    private const string Buy = $"{Common.ActivityForPiggyBankPanel}/BG/BuyBtn";

    private static ActivityForPiggyBankManager Bank => ActivityForPiggyBankManager.Instance;

    public void EndDay(LivePlayer player) => player.CheckEntry("piggybank", Entry);

    public void Linger(LivePlayer player)
    {
        if (LivePlayer.RunDue("piggybank") is not { } run || !player.Game.IsShown(Entry) || !LivePlayer.IsLastDayOf(run))
            return;

        int stock = Bank.Stock;
        player.Note($"{run.Mark} holds {stock} of {Bank.GetPiggyBankMax()} diamonds");
        player.Game.TapAndSettle(Entry);
        if (player.Game.CanTap(Buy) && Bank.Tier > 0)
            player.Collect("the piggy bank", [new(Reward.Diamonds, stock)], () => player.Buy(Buy), isRegular: false);
        else
            player.Settle();
    }
}
