using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Retention.Daily;

/// <summary>
/// The week of login rewards. Every way out of it collects today's first, and that stays the day's on which the panel has opened.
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

    private Vector2? girlPlace;
    private DateTime date;
    private int today;
    private int treasure;
    private bool hasGiven;

    /// <summary>What was drawn for today.</summary>
    public IReadOnlyList<Reward> Due => Reward.Package(treasure);

    private static List<int> Week => PlayerRuntimeData.GetDailyRewardList();

    /// <summary>Collects today's reward, unless that is done, and then closes.</summary>
    public override void Close()
    {
        if (hasGiven)
            base.Close();
        else if (IsOpened && !IsAnimationing)
            OnClaimBtnClick();
    }

    public void OnClaimBtnClick()
    {
        if (hasGiven)
            return;
        hasGiven = true;
        claimBtn.Interactable = false;
        Node place = days.Children[today - 1];
        Flight flight = Flight.From(place) with { Icons = IconCount.UpToFiveByWorth, Order = Flight.AbovePanel };
        if (Given<Args>() is { ForcedDay: null })
        {
            PlayerRuntimeData.AddReward2SaveData(today, treasure);
            PlayerRuntimeData.PlayerSeqLoginDays(1, IsInc: true);
            PlayerRuntimeData.PlayerLastLoginReward(date);
            Wallet.Pay(LoginCalendar.MarkOf(date), Due, flight);
        }
        else
        {
            Wallet.Pay(Due, flight);
        }
        place.Require<DailyRewardItem>().ShowClaimed(Due);
        After(StaySeconds, Close);
    }

    /// <summary>Says what a day pays, in a bubble that the next click puts away.</summary>
    public void OnDailyRewardItemClick(DailyRewardItem day)
    {
        if (info.IsOpened)
        {
            info.CloseBoard(doCloseCallback: false);
            return;
        }
        if (day.Rewards.Count == 0)
            return;
        infoText.Text = day.Rewards is [var (booster, count)] && count == 1 && !Booster.IsCurrency(booster)
            ? LanguageManager.Instance.GetText(TextIds.NameAndMeaning, Booster.Name(booster), Booster.Description(booster))
            : string.Join('\n', day.Rewards.Select(reward => $"{Booster.Name(reward.Item)} {Booster.Amount(reward)}"));
        info.Node.Position = day.Node.Position;
        info.Node.AnchoredPosition -= Vector2.UnitY * InfoHeight * MathF.Sign(info.Node.AnchoredPosition.Y);
        info.Node.Scale = Vector2.Zero;
        info.DisplayBoard();
    }

    protected override void Fill()
    {
        hasGiven = false;
        claimBtn.Interactable = true;
        date = PlayerDay.Today;
        int? forced = Given<Args>()?.ForcedDay;
        today = forced is { } chosen ? (chosen - 1) % Common.MaxSeqLoginDays + 1 : FindToday();
        CDManager.Table<DailyBonusInfoTable>().GetTreasure(today, out _, out treasure);
        foreach (DailyRewardItem day in days.AllBelow<DailyRewardItem>())
        {
            if (day.Day == today)
                day.ShowToday(Due);
            else if (day.Day < today && forced is null)
                day.ShowClaimed(Reward.Package(Week[day.Day - 1]));
            else
                day.ShowClosed();
        }

        girlPlace ??= girl.AnchoredPosition;
        girl.AnchoredPosition = girlPlace.Value + Vector2.UnitX * OffScreen;
        girl.MoveAnchoredTo(girlPlace.Value, EnterSeconds).Eased(Ease.OutCubic);
    }

    protected override void Closing() => girl.MoveAnchoredTo(girlPlace!.Value + Vector2.UnitX * OffScreen, LeaveSeconds);

    private int FindToday()
    {
        LoginWeek.Settle(date);
        if (Week.Count != Common.MaxSeqLoginDays || !Week.Contains(0))
            PlayerRuntimeData.ResetSaveDailyReward();
        return Week.IndexOf(0) + 1;
    }

    /// <param name="ForcedDay">A day that the developer's panel shows in place of the player's. It is not counted as collected.</param>
    public sealed record Args(int? ForcedDay = null) : PanelArgs(Common.DailyRewardPanel);
}
