using Harborbite.Analytics;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Engagement;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Text;
using Harborbite.Events.Map;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI.Loss;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.Save.Binary;
using Harborbite.Shop;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.Retention.Season;

/// <summary>
/// The season pass: won levels bring points, points reach stages, and each stage gives something, more to the holder of the gold ticket.
/// Whatever it pays enters the save together with the claim.
/// </summary>
public sealed class BattlePassActivity : Feature<BattlePassActivity>, ICampaignListener, ILevelPanelGuest, IStake, ICampaignGoods
{
    public const string seasonEvent = "seasonEvent";
    public const string GoldTicket = "goldenticket";

    private const string SeasonFile = "BattlePassInfo";

    private int localEventId = -1;
    private ActivityType currentType;
    private GetSeasonDataResult? SeasonRewardInfo;
    private bool showedNotice;
    private bool isFirstLevel;

    /// <summary>What the running level is worth, noted before it loses the bonus of a first try.</summary>
    private int battlePassScore = -1;

    /// <summary>What an ended season still owed, until it is shown.</summary>
    private Payment? late;

    public BattlePassActivity() => Wallet.Changed.Add(item =>
    {
        if (item == Common.SeasonTicketItem)
            UseGivenTicket();
    });

    /// <summary>What the gold ticket pays at once, beside what it opens.</summary>
    public static Reward PaidWithTicket => new(Reward.Diamonds, 40);

    public enum ActivityType { Normal, Pet, Christmas }

    /// <summary>Null until a season is loaded.</summary>
    public SeasonLadder? Ladder { get; private set; }

    /// <summary>What the last won level has brought, until the map has shown it.</summary>
    public int localAddScore { get; private set; }

    /// <summary>The score up to which the dialog has shown the progress.</summary>
    public int lastSumScore { get; private set; }

    public int Score => PlayerRuntimeData.GetBattlePassScore();

    public int SecondsLeft => Global.SecondsUntil(PlayerRuntimeData.GetBattlePassEndTime());

    public int SecondsToStart => Global.SecondsUntil(PlayerRuntimeData.GetBattlePassStartTime());

    public bool IsTicketOnSale => CheckIfActivityNotTimeOut() && !GetBattlePassDataTicksState();

    /// <summary>Something waits to be claimed.</summary>
    public bool HasPrize => CheckIfNotTimeOut() && Ladder is { } ladder
        && Enumerable.Range(0, ladder.Chest + 1).Any(stage => CanClaim(stage, isTicket: false) || CanClaim(stage, isTicket: true));

    ResetRemindType IStake.Card => ResetRemindType.BattlePassRemindInfo;

    int IStake.Rank => 10;

    bool IStake.IsAtStake => CheckIfNotTimeOut();

    bool IStake.IsWorthAReminder => CheckIsFirstLevel() || !GetBattlePassDataTicksState();

    string? IStake.LeavingWarning =>
        CheckIsFirstLevel() ? IStake.Change(TextIds.SeasonPoints, $"+{battlePassScore}", $"+{battlePassScore - 1}") : null;

    public override void LevelBegan(LevelInfo level)
    {
        isFirstLevel = level.CountsForEvents && CheckIfActivityNotTimeOut() && PlayerRuntimeData.CheckBattlePassIsFirstWin(level.id);
        if (!level.CountsForEvents)
            return;
        battlePassScore = GetBattlePassWinScore(level.id);
        if (CheckIfActivityNotTimeOut())
            PlayerRuntimeData.CheckUpdateBattlePassFirstWinList(level.id);
    }

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is not { IsWon: true, CountsForEvents: true } || !CheckIfActivityNotTimeOut())
            return;
        localAddScore = battlePassScore;
        PlayerRuntimeData.AddBattlePassScore(battlePassScore);
    }

    /// <summary>A season that is over pays what it still owes, whether or not the next one is known.</summary>
    public override void MapEntered(int city)
    {
        if (SecondsLeft == 0 && PlayerRuntimeData.GetBattlePassPhaseNum() > 0)
            PayWhatIsOwed();
    }

    public override MapNews? GetNews()
    {
        if (late is not null)
            return new MapNews(NewsKind.Earned, ShowLate);
        return CheckNeedShowNotice() ? new MapNews(NewsKind.Event, ShowNotice) : null;
    }

    public void Announced(Announcement announcement) => announcement.Read(seasonEvent, initBattlePassInfo);

    public void Fill(LevelSelectFillInfo description)
    {
        if (description.Node.Find($"BattlePassRewardLabel/Season_{GetActivityType()}") is not { } line)
            return;
        line.Active = description.CurLevelInfo.CountsForEvents && CheckIfActivityNotTimeOut();
        line.Child<Label>("value").Text = $"+{GetBattlePassWinScore(description.CurLevelInfo.id)}";
    }

    public void FillCard(Node card)
    {
        card.Child("Remind_1").Active = CheckIsFirstLevel();
        card.Child("Remind_2").Active = !CheckIsFirstLevel();
        Button ticketOffer = card.Child<Button>("Offer/Label");
        ticketOffer.Node.Active = !GetBattlePassDataTicksState();
        ticketOffer.Clicked.Set(() => OnBuyTicketClick(ticketOffer));
    }

    public bool Sells(string productId) => productId == GoldTicket;

    /// <summary>
    /// Grants a ticket whose purchase was cut off. It is for the season that this device has known last. If the save has another, as a
    /// cloud copy may, it goes to the next that runs.
    /// </summary>
    public void GrantLate(string productId)
    {
        bool isForSeason = !GetBattlePassDataTicksState() && LoadSeason(PlayerRuntimeData.GetBattlePassPhaseNum()) is not null;
        Payment paid = isForSeason ? BuyBattlePassTicks() : Wallet.Pay([new(Common.SeasonTicketItem, 1), PaidWithTicket]);
        new RewardsPanel.Show().Begin(paid);
    }

    public int GetBattlePassWinScore(int levelID) =>
        CheckIfActivityNotTimeOut() ? PlayerRuntimeData.GetBattlePassWinScore(levelID) : 0;

    /// <summary>The season runs, and its ladder is known.</summary>
    public bool CheckIfNotTimeOut() => CheckIfActivityNotTimeOut() && SecondsToStart == 0;

    /// <summary>The season is not over, though it may not have begun.</summary>
    public bool CheckIfActivityNotTimeOut() =>
        Ladder is not null && PlayerRuntimeData.GetBattlePassEndTime() > Global.GetEventTimeUtc();

    /// <summary>The level that is being played was new in the season.</summary>
    public bool CheckIsFirstLevel() => isFirstLevel;

    public bool GetBattlePassDataTicksState() => PlayerRuntimeData.GetBattlePassDataTicksState();

    public string GetPurchaseDialogName() => $"BattlePassPurchaseDialog_{GetActivityType()}";

    public string GetDialogName() =>
        GetActivityType() == (int)ActivityType.Christmas ? Common.BattlePassDialogForChristmas : Common.BattlePassDialogForPet;

    /// <summary>Once in a start, while a season is announced that has not begun yet.</summary>
    public bool CheckNeedShowNotice() => !showedNotice && CheckIfActivityNotTimeOut() && SecondsToStart > 0;

    public int GetActivityType() => currentType == ActivityType.Normal ? PlayerRuntimeData.GetBattlePassDataEventType() : (int)currentType;

    /// <summary>The stage that is reached.</summary>
    public int GetBattlePassCurLevel() => Ladder?.ProgressAt(Score).Reached ?? 0;

    public void UpdateLastSumScore() => lastSumScore = Score;

    public void RestLocalAddScore() => localAddScore = 0;

    /// <summary>Takes an announcement, and loads its season from the file or else from the server.</summary>
    public void initBattlePassInfo(string seasonEventInfoStr)
    {
        var json = CampaignJson.Parse(seasonEventInfoStr);
        int eventId = json.Number("eventId");
        string name = json.Text("eventName");
        localEventId = eventId;
        currentType = name switch
        {
            "TreasureSeason" => ActivityType.Pet,
            "ChristmasSeason" => ActivityType.Christmas,
            _ => currentType,
        };
        if (SeasonRewardInfo is null && LoadSeason(eventId) is { } stored)
        {
            InitBattlePassInfo(stored.Season, stored.Ladder);
            return;
        }

        int last = PlayerRuntimeData.GetBattlePassPhaseNum();
        bool isLastKnown = last == 0 || last == localEventId || LoadSeason(last) is not null;
        if (isLastKnown)
            RequestSeason(eventId);
        else
            RequestLastSeason(last, onDone: () => RequestSeason(eventId));
    }

    public bool CanClaim(int stage, bool isTicket)
    {
        if (Ladder is not { } ladder || PlayerRuntimeData.CheckBattlePassRewardIsReceived(stage, isTicket))
            return false;
        bool isTicketMissing = isTicket && !GetBattlePassDataTicksState();
        if (isTicketMissing || ladder.RewardsOf(stage, isTicket).Count == 0)
            return false;
        return stage == ladder.Chest
            ? PlayerRuntimeData.CheckBattlePassRewardIsReceived(ladder.Last, isPayReward: true)
            : stage <= GetBattlePassCurLevel();
    }

    /// <summary>Pays a stage's reward, in the save that notes the claim; null if it cannot be claimed.</summary>
    public Payment? Claim(int stage, bool isTicket, IRewardShow show)
    {
        if (!CanClaim(stage, isTicket))
            return null;
        DataAnalysis.RecordSeasonDataGetRewardEvent();
        IReadOnlyList<Reward> rewards = Ladder!.Draw(stage, isTicket);
        PlayerRuntimeData.GetBattlePassRewardIsReceived(stage, isTicket);
        Payment paid = Wallet.Pay(rewards, show, PayTerms.ToHighestCity);
        if (paid.CountOf(Common.LargerHeartsItem) > 0)
            UIManager.GetExistencePanelByName<PlayerInfoPanel>(Common.PlayerInfoPanel)?.RefreshIsHeartMax();
        EventButtons.Panel?.RefreshInfo();
        return paid;
    }

    /// <summary>Grants the ticket and its diamonds, in the save that notes the purchase.</summary>
    public Payment BuyBattlePassTicks()
    {
        GrantTicket();
        Payment paid = Wallet.Pay([PaidWithTicket]);
        DataAnalysis.RecordSeasonDataPayEvent();
        return paid;
    }

    /// <summary>A ticket that was given to the player opens the season that runs, or else waits for the next.</summary>
    private void UseGivenTicket()
    {
        if (!IsTicketOnSale || !PropManager.HaveProp(Common.SeasonTicketItem))
            return;
        GrantTicket();
        PropManager.ConsumptionProps(Common.SeasonTicketItem, 1);
    }

    private void GrantTicket()
    {
        PlayerRuntimeData.BuyBattlePassTicks();
        int frame = GetActivityType();
        ServerApi.UpdateUserAvatarFrame(
            new UpdateUserAvatarFrameRequest(Global.FBPFmanager.GetLocalPlayFabID(), avatarFrame: 1),
            _ => PlayerRuntimeData.SetPlayerPersonalAvatarFrameId(frame),
            error => Log.Warning($"The season's frame is not noted: {error.ErrorMessage}"));
    }

    private void ShowNotice()
    {
        showedNotice = true;
        UIManager.OpenPanel(Common.BattlePassNoticeDialog);
    }

    private void ShowLate()
    {
        Payment? paid = late;
        late = null;
        if (paid is not null)
            new RewardsPanel.Show { Occasion = TextIds.RewardsOfEarlierSeason }.Begin(paid);
    }

    /// <summary>Null for a season that makes no sense.</summary>
    private static SeasonLadder? LadderOf(GetSeasonDataResult season)
    {
        try
        {
            return new SeasonLadder(season);
        }
        catch (InvalidDataException error)
        {
            Log.Warning(error.Message);
            return null;
        }
    }

    /// <summary>Reads a season from the file; null if the file has another.</summary>
    private static (GetSeasonDataResult Season, SeasonLadder Ladder)? LoadSeason(int eventId)
    {
        GetSeasonDataResult? season = BinarySave.Load<GetSeasonDataResult>(SeasonFile);
        if (season?.eventId != eventId || LadderOf(season) is not { } ladder)
            return null;
        return (season, ladder);
    }

    private void RequestSeason(int eventId) => ServerApi.GetSeasonData(
        new GetSeasonDataRequest(eventId),
        season =>
        {
            if (season?.eventId != localEventId || LadderOf(season) is not { } ladder)
                return;
            InitBattlePassInfo(season, ladder);
            BinarySave.Save(season, SeasonFile);
        },
        error => Log.Warning($"The season is not known: {error.ErrorMessage}"));

    /// <summary>
    /// Asks the server for the last season, whose file is missing: before a new season begins, the game has to know what the last one still
    /// owes. If the server no longer knows that season either, the new one begins all the same. Without an answer, the next announcement
    /// tries again.
    /// </summary>
    private static void RequestLastSeason(int last, Action onDone) => ServerApi.GetSeasonData(
        new GetSeasonDataRequest(last),
        season =>
        {
            if (season?.eventId == last)
                BinarySave.Save(season, SeasonFile);
            onDone();
        },
        error =>
        {
            Log.Warning($"What the last season still owes is not known: {error.ErrorMessage}");
            if (error.IsRefusal)
                onDone();
        });

    /// <summary>
    /// Takes a season. One that ends later than the player's begins anew, and pays what the old one still owed. So does one that the
    /// player's has yet to follow; that waits until it is on.
    /// </summary>
    private void InitBattlePassInfo(GetSeasonDataResult season, SeasonLadder ladder)
    {
        bool isFirst = SeasonRewardInfo is null;
        DateTime start = DateTime.UnixEpoch.AddSeconds(season.startTime);
        DateTime end = DateTime.UnixEpoch.AddSeconds(season.endTime);
        if (PlayerRuntimeData.CheckRefreshBattlePassDataInfo(end) || PlayerRuntimeData.GetBattlePassStartTime() >= end)
        {
            CloseSeason(season.eventId);
            PlayerRuntimeData.CreatNewBattlePassDataInfo(
                SaveDates.ToText(start), SaveDates.ToText(end), rewardEndtime: null, season.eventId, (int)currentType);
            isFirst = true;
        }

        SeasonRewardInfo = season;
        Ladder = ladder;
        if (isFirst)
            UpdateLastSumScore();
        UseGivenTicket();
        EventButtons.Panel?.RefreshInfo();
    }

    /// <summary>
    /// Closes the player's season in favour of another. If that was his before, the present one was met under a wrong clock: a ticket that
    /// he has bought for it and not used serves a season that has none.
    /// </summary>
    private void CloseSeason(int next)
    {
        if (PlayerRuntimeData.IsBattlePassAside(next) && PlayerRuntimeData.TakeBackBattlePassTicket())
            PropManager.AddProp(Common.SeasonTicketItem, 1);
        if (SecondsLeft == 0)
            PayWhatIsOwed();
    }

    /// <summary>Rewards that were earned and not claimed are not lost with their season, whose ladder is still in the file.</summary>
    private void PayWhatIsOwed()
    {
        if (LoadSeason(PlayerRuntimeData.GetBattlePassPhaseNum()) is not { } stored)
            return;
        Ladder = stored.Ladder;
        List<Reward> owed = [];
        for (int stage = 0; stage <= Ladder.Chest; stage++)
        {
            owed.AddRange(TakeRewards(stage, isTicket: false));
            owed.AddRange(TakeRewards(stage, isTicket: true));
        }
        if (owed.Count > 0)
            late = Wallet.Pay(Reward.Sum(owed), terms: PayTerms.ToHighestCity).HoldWhile(() => late is not null);
    }

    /// <summary>Notes that a stage's reward is claimed, and draws it; the caller pays. Nothing if it cannot be claimed.</summary>
    private IReadOnlyList<Reward> TakeRewards(int stage, bool isTicket)
    {
        if (!CanClaim(stage, isTicket))
            return [];
        PlayerRuntimeData.GetBattlePassRewardIsReceived(stage, isTicket);
        return Ladder!.Draw(stage, isTicket);
    }

    private void OnBuyTicketClick(Button ticketOffer)
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        ticketOffer.Node.Active = false;
        UIManager.OpenPanel(GetPurchaseDialogName());
    }
}
