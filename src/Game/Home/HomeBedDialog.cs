using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>A nap in the bed, which brings a heart as often a day as the bed can be used.</summary>
public sealed class HomeBedDialog : StandardDialog
{
    private const string Series = "yachtbed";

    [Child("BG/Heart")] private readonly Node heart = null!;
    [Child("BG/EnterBtn")] private readonly Button enterBtn = null!;
    [Child("BG/TomorrowTxt")] private readonly Node tomorrowTxt = null!;

    /// <summary>Today's next nap. Each has a number of its own, so that no restart brings one back.</summary>
    private static PaidMark? NextNap
    {
        get
        {
            int today = DateOnly.FromDateTime(Global.GetLocalTime()).DayNumber;
            int naps = CDManager.Table<YachtDecoInfoTable>().GetHomeItemPowerID(YachtItemManager.Instance.UsedItem);
            for (int nap = 1; nap <= naps; nap++)
            {
                if (new PaidMark(Series, today, $"{nap}") is { IsPaid: false } next)
                    return next;
            }
            return null;
        }
    }

    public void Nap() => CloseAfter(() =>
    {
        if (NextNap is { } nap)
            Wallet.Pay(nap, [new(Reward.Hearts, 1)], Flight.From(heart));
    });

    protected override void Fill()
    {
        enterBtn.Node.Active = NextNap is not null;
        tomorrowTxt.Active = !enterBtn.Node.Active;
    }

    protected override void Closing() => YachtItemManager.Instance.OnListenLeaveUsingYachtItem();
}
