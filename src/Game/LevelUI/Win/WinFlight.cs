/*
 * Matches each reward of the payment to a board slot through SlotOf, which settles both where its
 * icons start and whether any fly. Begin prepares the status bar first, and returns without a
 * flight if it does not get that panel.
 */
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.LevelUI.Win;

/// <summary>
/// Brings in the status bar, and flies a win's gold, diamonds and tokens there from their slots. Keys and tickets fly on the map.
/// </summary>
internal sealed record WinFlight(WinBoard Board, Winnings Won) : IRewardShow
{
    public void Begin(Payment paid)
    {
        if (UIManager.OpenPanel(Common.PlayerInfoPanel) is not PlayerInfoPanel statusBar)
            return;
        if (Won.Tokens.Count > 0)
            statusBar.hiddenTopUI.ChoseImgIncludeSpecial(Won.Tokens.Item, [HUDType.Diamond, HUDType.Multifarious]);
        else
            statusBar.hiddenTopUI.RewardsHidden(Won.FinalGolds, Won.Diamonds, Won.Tickets, 0);

        new Flight
        {
            // One start per reward, in the payment's order. A reward without a slot gets a default
            // position, which goes unused because IconsFor gives it zero icons.
            Starts = [.. paid.Rewards.Select(reward => SlotOf(reward)?.Icon.Node.ScreenPosition ?? default)],
            Icons = IconsFor,
            Style = FlightStyle.OffPicture,
            Delay = (0.3f, 0.06f),
            Scale = 1,
            Order = Flight.AboveAll,
        }.Begin(paid);
    }

    private int IconsFor(Reward reward)
    {
        if (SlotOf(reward) is null)
            return 0;
        return reward.Item == Reward.Gold ? IconCount.Handful() : 1;
    }

    private WinRewardSlot? SlotOf(Reward reward) => reward.Item switch
    {
        Reward.Gold when Won.FinalGolds > 0 => Board.Gold,
        Reward.Diamonds when Won.Diamonds > 0 => Board.Diamonds,
        _ => reward == Won.Tokens ? Board.Tokens : null,
    };
}
