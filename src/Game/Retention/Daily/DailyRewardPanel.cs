/*
 * Shows the login days as a row of items and pays the oldest waiting one. Fill reads that gift
 * into day, Due and isCollected, which the claim then relies on. Close is diverted to
 * OnClaimBtnClick until isCollected is set; the claim pays, marks the day and calls Close again
 * after a pause, which then really closes. Clicks on single days come in from DailyRewardItem and
 * only open or shut the bubble.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Home;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Retention.Daily;

/// <summary>
/// The week of login rewards, at the oldest day that waits. Every way out of it collects that first.
/// </summary>
public sealed class DailyRewardPanel : StandardPanel
{
    private const float EnterSeconds = 1;
    private const float LeaveSeconds = 0.5f;
    private const float StaySeconds = 1;
    private const float OffScreen = -900;
    private const float InfoHeight = 156;

    [Child("BG/Days")] private readonly Node days = null!;
    [Child("BG/ClaimBtn")] private readonly Button claimBtn = null!;
    [Child("BG/InfoPos")] private readonly LimitBoardAni info = null!;
    [Child("BG/InfoPos/Text")] private readonly Label infoText = null!;
    [Child("GirlAnim")] private readonly Node girl = null!;

    /// <summary>
    /// The girl's resting place, noted by the first Fill only, because Closing leaves her off
    /// screen and a later reading would take that for her place.
    /// </summary>
    private Vector2? girlPlace;
    private int day;
    private bool isCollected;

    /// <summary>What the day has brought.</summary>
    public IReadOnlyList<Reward> Due { get; private set; } = [];

    private static DayGifts Gifts => LoginCalendar.Instance.Gifts;

    /// <summary>Collects the day's reward, unless that is done, and then closes.</summary>
    public override void Close()
    {
        // Before the claim, a request to close counts as a click on the claim button, and is
        // ignored while the panel is not open or still moving.
        if (isCollected)
            base.Close();
        else if (IsOpened && !IsAnimationing)
            OnClaimBtnClick();
    }

    public void OnClaimBtnClick()
    {
        if (isCollected)
            return;
        // Set before anything is paid, so that a second click during the pause pays nothing and
        // the delayed Close gets through to the base.
        isCollected = true;
        claimBtn.Interactable = false;
        // Days count from 1 and children from 0, so day 3 is child 2, and the children have to
        // stand in day order. Day 0 does not get here, as Fill marks it as collected.
        Node dayNode = days.Children[day - 1];
        Flight flight = Flight.From(dayNode) with { Icons = IconCount.UpToFiveByWorth, Order = Flight.AbovePanel };
        // The count of login days goes up only if something was really paid.
        if (Gifts.Pay(flight) is not null)
            PlayerRuntimeData.PlayerSeqLoginDays(1, IsInc: true);
        dayNode.Require<DailyRewardItem>().ShowClaimed(Due);
        After(StaySeconds, Close);
    }

    /// <summary>Says what a day pays, in a bubble that the next click puts away.</summary>
    public void OnDailyRewardItemClick(DailyRewardItem clicked)
    {
        if (info.IsOpened)
        {
            // This click is used up by closing the bubble, even on another day; showing that day
            // takes a second click.
            info.CloseBoard(doCloseCallback: false);
            return;
        }
        if (clicked.Rewards.Count == 0)
            return;
        infoText.Text = Describe(clicked.Rewards);
        info.Node.Position = clicked.Node.Position;
        // Shifts the bubble towards the middle: a Y of 200 becomes 44, and -200 becomes -44. It
        // has to follow the line above, which sets the place it starts from.
        info.Node.AnchoredPosition -= Vector2.UnitY * InfoHeight * MathF.Sign(info.Node.AnchoredPosition.Y);
        info.Node.Scale = Vector2.Zero;
        info.DisplayBoard();
    }

    protected override void Fill()
    {
        TmSaveData.DayGift gift = Gifts.Oldest ?? new();
        // Number 0 means that no day waits; the panel then closes without a claim.
        isCollected = gift.Number == 0;
        claimBtn.Interactable = !isCollected;
        day = gift.Number;
        Due = DayGifts.RewardsOf(gift);
        // With Number 3 and two earlier gifts, days 1 and 2 show as claimed, day 3 as today's and
        // the later ones as closed.
        foreach (DailyRewardItem item in days.AllBelow<DailyRewardItem>())
        {
            if (item.Day == day)
                item.ShowToday(Due);
            else if (item.Day <= gift.Earlier.Count)
                item.ShowClaimed(Reward.Package(gift.Earlier[item.Day - 1]));
            else
                item.ShowClosed();
        }

        ShowCityGold(Due.Any(reward => reward.Item == Reward.Gold));
        girlPlace ??= girl.AnchoredPosition;
        girl.AnchoredPosition = girlPlace.Value + Vector2.UnitX * OffScreen;
        girl.MoveAnchoredTo(girlPlace.Value, EnterSeconds).Eased(Ease.OutCubic);
    }

    protected override void Closing()
    {
        girl.MoveAnchoredTo(girlPlace!.Value + Vector2.UnitX * OffScreen, LeaveSeconds);
        ShowCityGold(false);
    }

    private static string Describe(IReadOnlyList<Reward> rewards)
    {
        // A single booster leaves room for its meaning; several rewards, a larger count or a
        // currency get one line each with name and amount.
        if (rewards is [{ Count: 1, Item: int booster }] && !Booster.IsCurrency(booster))
            return LanguageManager.Instance.GetText(TextIds.NameAndMeaning, Booster.Name(booster), Booster.Description(booster));
        return string.Join('\n', rewards.Select(reward => $"{Booster.Name(reward.Item)} {Booster.Amount(reward)}"));
    }

    /// <summary>The yacht's bar has other gold in its place.</summary>
    private static void ShowCityGold(bool isShown) =>
        UIManager.GetExistencePanelByName<HomePlayerInfo>(Common.HomePlayerInfoPanel)?.ShowTheCityGlodHUD(isShown);
}
