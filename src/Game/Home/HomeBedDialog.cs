using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>A nap in the bed, which brings a heart once a day.</summary>
public sealed class HomeBedDialog : StandardDialog
{
    private const string Series = "yachtbed";

    [Child("BG/Heart")] private readonly Node heart = null!;
    [Child("BG/EnterBtn")] private readonly Button enterBtn = null!;
    [Child("BG/TomorrowTxt")] private readonly Node tomorrowTxt = null!;

    private static PaidMark Today => new(Series, DateOnly.FromDateTime(Global.GetLocalTime()).DayNumber);

    public void Nap() => CloseAfter(() => Wallet.Pay(Today, [new(Reward.Hearts, 1)], Flight.From(heart)));

    protected override void Fill()
    {
        enterBtn.Node.Active = !Today.IsPaid;
        tomorrowTxt.Active = Today.IsPaid;
    }

    protected override void Closing() => YachtItemManager.Instance.OnListenLeaveUsingYachtItem();
}
