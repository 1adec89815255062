/*
 * Links the jackpot to level ends, announcements, the win panel, the reset reminder and purchase
 * analytics. Its queries answer with constants: the time is out, no wheel can be displayed, and 0
 * of 10 wins are counted. So the widget for the win panel creates no hint and does not enter the
 * jackpot, nothing is at stake, and purchases report isJackpotOn as false.
 */
using Harborbite.Analytics;
using Harborbite.Engagement;
using Harborbite.Engine.Controls;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Loss;
using Harborbite.LevelUI.Win;
using Harborbite.Save;

namespace Harborbite.Retention;

/// <summary>The wheel that a row of wins lets the player spin.</summary>
[NotYet]
public sealed class JackpotLuckyWheelManager
    : Feature<JackpotLuckyWheelManager>, ICampaignListener, IWinPanelGuest, IStake, IPurchaseContext
{
    public const string jackpotEvent = "jackpotEvent";

    private const string WheelPicture = "Assets/Textures/UI/LuckyWheel/RemindReset/LittelWheel";

    ResetRemindType IStake.Card => ResetRemindType.JackPotRemindInfo;

    int IStake.Rank => 20;

    bool IStake.IsAtStake => CheckNeedOpenDiscontinueRemindPanel();

    public override void LevelEnded(LevelOutcome outcome)
    {
        // A quit is passed on even from a level that does not count for events; its other endings
        // are dropped.
        if (outcome.CountsForEvents || outcome.Ending == LevelEnding.Quit)
            RestaurantGameDoneProcess(outcome.IsWon);
    }

    public void Announced(Announcement announcement) => announcement.Read(jackpotEvent, DDNAInfoSetJackpotInfo);

    public WinWidget? WidgetFor(GameWinPanel panel) => RunningLevel.Info.CountsForEvents ? new JackpotWinWidget(panel, this) : null;

    public void FillCard(Node card)
    {
        int total = GetNeedWinTotalCount();
        int done = Math.Min(GetVezevSequenWinTimes(), total);
        // The picture's number is the saved state plus one, so state 0 loads LittelWheel1.
        string wheel = $"{WheelPicture}{PlayerRuntimeData.GetJackpotLuckyWheelState() + 1}";
        ResetReminder.FillStake(card.Child("Remind/Now"), wheel, $"{done}/{total}");
        ResetReminder.FillStake(card.Child("Remind/Reset"), wheel, $"0/{total}");
        // The cast keeps the fraction: 3 of 10 gives 0.3, not 0. A total of 0 leaves the bar empty
        // instead of yielding NaN.
        card.Child<ProgressBar>("Remind/Now/Slider").Value = total > 0 ? (float)done / total : 0;
    }

    public void AddTo(DAEventData purchase) => purchase.Add("isJackpotOn", !CheckIfTimeOut());

    public void RestaurantGameDoneProcess(bool isWin)
    {
    }

    public bool CheckIfTimeOut() => true;

    public bool CheckIfCanDisplayLuckyWheel() => false;

    public bool CheckNeedOpenDiscontinueRemindPanel() => false;

    public int GetVezevSequenWinTimes() => 0;

    public int GetNeedWinTotalCount() => 10;

    public void DDNAInfoSetJackpotInfo(string json)
    {
    }
}
