using System.Text.Json;
using Harborbite.Engagement;
using Harborbite.Events.Map;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>
/// The growth package: diamonds at once, more on each of the days after the purchase, and boosters for whoever has missed none. All of it
/// stands in the save, so it runs on without its campaign.
/// </summary>
public sealed class GrowthPackageDataMgr : Offer<GrowthPackageDataMgr>, ICampaignListener, ICampaignGoods, IMendsSave
{
    public const string dailyLoginSale = "dailyLoginSale";

    public static GrowthPackageBasicData? Package => PlayerRuntimeData.GetGrowthPackageBasicData();

    public static bool IsPurchasedBasicReward => PlayerRuntimeData.GetIsPurchasedBasicReward();

    /// <summary>What its days have brought and the player has not collected.</summary>
    public DayGifts Gifts { get; } = new("growth");

    /// <summary>The oldest day that waits to be collected, or else today. Counted from 1; 0 while it is not bought.</summary>
    public static int CurrentDay => Instance.Gifts.Oldest?.Number ?? Today;

    public static bool HasReward => Instance.Gifts.Oldest is not null;

    /// <summary>The player was there on every day up to today, so that the boosters come nearer.</summary>
    public static bool HasMissedNoDay => Days.HasMissedNone;

    /// <summary>The player was not there on that day, which is past.</summary>
    public static bool IsMissed(int day) => day < Today && !Days.AreWaiting && PlayerRuntimeData.GetDailyRewardIsReceived()[day - 1] == 0;

    /// <summary>Until its days are over or, while it is not bought, it leaves the shop.</summary>
    public static TimeSpan LeftTime => IsPurchasedBasicReward ? GetDailyRewardLeftTime() : GetPurchaseLeftTime();

    private static int Today => IsPurchasedBasicReward ? Days.Current : 0;

    private static DateTime Now => Global.GetServerTimeUtc();

    private static GrowthDays Days => PlayerRuntimeData.GrowthDays;

    public override void SaveLoaded()
    {
        ForEachIn(PlayerRuntimeData.SaveDataRef!, days => days.CompleteFirstDay());
        PlayerRuntimeData.ResumeGrowthPackage();
    }

    /// <summary>Notes what today brings, and the boosters with the last of the days.</summary>
    public override void Tick()
    {
        if (!IsPurchasedBasicReward || !Presence.IsToday || !Days.IsDue)
            return;
        GrowthPackageBasicData package = Package!;
        int day = Today;
        List<Reward> brought = [new(package.basicRewardId, package.dailyRewardAmountList[day - 1])];
        Days.MarkTodayReceived();
        if (!PlayerRuntimeData.GetDailyRewardIsReceived().Contains(0) && !PlayerRuntimeData.GetIsReceivedFinalReward())
        {
            brought.AddRange(FinalRewards(package));
            PlayerRuntimeData.SetReceivedFinalReward();
        }
        Gifts.Add(Presence.Day, day, brought);
    }

    public void ClockSetBack(TmSaveData.TableItem record, DateTime from, DateTime to) =>
        ForEachIn(record, days => days.WaitIfWithin(from, to));

    public void DateSkipped(TmSaveData.TableItem record, DateTime date) => ForEachIn(record, days => days.Skip(date));

    public void KeepOrders(TmSaveData.TableItem replaced, TmSaveData.TableItem copy)
    {
        if (copy.GrowthPackagePlayerData is { isPurchasedBasicReward: true } || replaced.GrowthPackagePlayerData is not { } growth)
            return;

        // As it was on sale: the copy has had nothing of it.
        growth.isPurchasedBasicReward = false;
        growth.isReceivedFinalReward = false;
        growth.daysWait = null;
        growth.dailyRewardIsReceivedList = growth.dailyRewardIsReceivedList?.ConvertAll(_ => 0);
        copy.GrowthPackagePlayerData = growth;
    }

    /// <summary>A day that was paid for comes by itself, also while the store cannot be reached.</summary>
    public override MapNews? GetNews() =>
        HasReward ? new MapNews(NewsKind.Gift, () => UIManager.OpenPanel(Common.GrowthPackagePanel)) : base.GetNews();

    public void Announced(Announcement announcement) => CheckIfHasGrowthPackageMessage(announcement);

    public static bool CheckIfHasGrowthPackageMessage(Announcement announcement) => announcement.Read(dailyLoginSale, ApplyPackage);

    /// <summary>Whether it can be bought, still has days to come, or one to be collected.</summary>
    public static bool CheckGrowthPackageState()
    {
        if (HasReward)
            return true;
        if (Package is not { } package || LeftTime <= TimeSpan.Zero)
            return false;
        return IsPurchasedBasicReward || SaveDates.Parse(package.startDate) <= Now;
    }

    public static TimeSpan GetPurchaseLeftTime() => (SaveDates.Parse(Package?.endDateForPurchase) ?? Now) - Now;

    public static TimeSpan GetDailyRewardLeftTime() => Days.TimeLeft;

    /// <summary>Pays the oldest day that waits; null if there is none.</summary>
    public static Payment? Claim() => Instance.Gifts.Pay();

    public static IEnumerable<Reward> FinalRewards(GrowthPackageBasicData package) =>
        Reward.FromOutside(package.finalRewardIdsList.Zip(package.finalRewardAmountList, (id, count) => new Reward(id, count)));

    /// <summary>Pays what comes at once, and lets the days begin with today.</summary>
    public static Payment Deliver()
    {
        GrowthPackageBasicData package = Package!;
        if (!Days.AreOver)
            PlayerRuntimeData.RepeatGrowthPackage(package);
        PlayerRuntimeData.SetPurchasedBasicReward(Now);
        Instance.Tick();
        return Wallet.Pay([new(package.basicRewardId, package.basicRewardCount)]);
    }

    public bool Sells(string productId) => Package is { } package && package.productId == productId;

    public void GrantLate(string productId) => new RewardsPanel.Show().Begin(Deliver());

    public static void ChangeDayTest(int days) => MoveBack(TimeSpan.FromDays(days), isClaimed: false);

    public static void ChangeDayAndReceivedTest(int days) => MoveBack(TimeSpan.FromDays(days), isClaimed: true);

    public static void ChangeSecondTest(int seconds) => MoveBack(TimeSpan.FromSeconds(seconds), isClaimed: false);

    public static void ChangeSecondAndReceivedTest(int seconds) => MoveBack(TimeSpan.FromSeconds(seconds), isClaimed: true);

    /// <summary>Puts the package on sale anew, from now on and for as long as it was.</summary>
    public static void ResetData()
    {
        if (Package is not { } package)
            return;
        TimeSpan length = (SaveDates.Parse(package.endDateForPurchase) - SaveDates.Parse(package.startDate)) ?? TimeSpan.Zero;
        package.startDate = SaveDates.ToText(Now);
        package.endDateForPurchase = SaveDates.ToText(Now + length);
        PlayerRuntimeData.CreateNewGrowthPackageDataInfo(package);
        ShowChange();
    }

    protected override Action? GetShowIfDue()
    {
        if (IsPurchasedBasicReward || !CheckGrowthPackageState())
            return null;
        var sighting = new OfferSighting(Package!.startDate!, dailyLoginSale);
        if (!sighting.IsDue)
            return null;
        return () =>
        {
            sighting.MarkSeen();
            UIManager.OpenPanel(Common.GrowthPackagePanel);
        };
    }

    private static void ForEachIn(TmSaveData.TableItem record, Action<GrowthDays> change)
    {
        foreach (TmSaveData.GrowthPackagePlayerData? package in record.Aside.GrowthPackages.Append(record.GrowthPackagePlayerData))
            change(new GrowthDays(package ?? new()));
    }

    private static void ApplyPackage(string text)
    {
        GrowthPackageBasicData package = JsonSerializer.Deserialize<GrowthPackageBasicData>(text)!;
        DateTime start = CampaignJson.ToDate(package.startDate);
        Validate(package);

        // One that was paid for keeps its days.
        PlayerRuntimeData.ResumeGrowthPackage();
        if (HasReward || !Days.AreOver || !PlayerRuntimeData.CheckGrowthPackageDataRefreshState(package.title, start))
            return;
        PlayerRuntimeData.CreateNewGrowthPackageDataInfo(package);
        EventButtons.Panel?.RefreshInfo();
    }

    /// <exception cref="JsonException">The package cannot be sold as it was announced.</exception>
    /// <exception cref="FormatException">The end of the sale is no date.</exception>
    private static void Validate(GrowthPackageBasicData package)
    {
        CampaignJson.ToDate(package.endDateForPurchase);
        IReadOnlyList<Reward> rewards =
            [.. package.dailyRewardAmountList.Append(package.basicRewardCount).Select(count => new Reward(package.basicRewardId, count))];
        bool hasProductAndDays = package is { productId: not null, dailyRewardAmountList.Count: > 0 };
        bool areRewardsValid = Reward.FromOutside(rewards).SequenceEqual(rewards)
            && package.finalRewardIdsList.Count == package.finalRewardAmountList.Count;
        if (!hasProductAndDays || !areRewardsValid)
            throw new JsonException("The growth package has no product, or rewards that make no sense.");
    }

    /// <summary>For developers: lets time pass for the package alone.</summary>
    private static void MoveBack(TimeSpan time, bool isClaimed)
    {
        if (Package is null)
            return;
        int day = Today;
        if (IsPurchasedBasicReward)
            PlayerRuntimeData.SetPurchasedBasicReward(PlayerRuntimeData.GetBuyBasicRewardDate() - time);
        else
            PlayerRuntimeData.DebugSetPurchaseEndDate(Now + GetPurchaseLeftTime() - time);
        while (isClaimed && day < Today)
        {
            PlayerRuntimeData.SetReceivedDailyReward(day);
            day++;
        }
        Instance.Tick();
        ShowChange();
    }

    private static void ShowChange()
    {
        UIManager.ClosePanel(Common.GrowthPackagePanel);
        EventButtons.Panel?.RefreshInfo();
    }
}
