using Harborbite.Analytics;
using Harborbite.Engagement;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Win;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;

namespace Harborbite.Events.PiggyBank;

/// <summary>
/// The piggy bank: while it is announced, each diamond won in a level puts more into it, and the player can buy what has gathered.
/// </summary>
public sealed class ActivityForPiggyBankManager
    : Feature<ActivityForPiggyBankManager>, ICampaignListener, IWinPanelGuest, ICampaignGoods, IMendsSave
{
    public const string piggyBankEvent = "piggyBankEvent";

    private const string ProductPrefix = "piggybank";

    private PiggyBankInfo? announced;

    /// <summary>The latest filling, until the map's entry has shown it.</summary>
    public (int Original, int Addition) additionPiggyBank { get; private set; }

    /// <summary>What the level won last has put in: nothing if the bank was full.</summary>
    public (int Original, int Addition) FromLevel { get; private set; }

    public int Stock => Math.Max(0, PlayerRuntimeData.GetPiggyBankStock());

    /// <summary>The four pictures and prices of the bank, from empty to full.</summary>
    public int Tier => announced is null ? 0 : TierOf(Stock);

    public int SecondsLeft => (int)Math.Max(0, PlayerRuntimeData.GetPiggyBankClose() - Now);

    private static double Now => SaveDates.SecondsSinceYear1(Global.GetEventTimeUtc());

    public bool GetPiggyBankState() => announced is not null && PlayerRuntimeData.GetPiggyBankClose() > Now;

    public int GetPiggyBankRate() => announced?.rate ?? 0;

    public int GetPiggyBankMax() => announced?.max ?? 0;

    public bool GetPiggyBankIsFull() => GetPiggyBankState() && Stock >= GetPiggyBankMax();

    public PiggyBankProduct? GetPiggyBankProduct(int stock) => announced?.products[TierOf(stock)];

    /// <summary>How the pig looks with so much in it.</summary>
    public string PoseOf(int stock) => TierOf(stock) switch
    {
        0 => "idle_init",
        1 => "idle_little",
        2 => "idle_almost",
        _ => "idle_finish",
    };

    public IReadOnlyList<int> GetPiggyBankLimits() => [.. announced?.products.Select(tier => tier.min) ?? []];

    public void Announced(Announcement announcement) => announcement.Read(piggyBankEvent, SetPiggyBankInfo);

    // The bank is filled in the save that pays the win, so that leaving the win panel early costs nothing.
    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is not { IsWon: true, CountsForEvents: true } || !GetPiggyBankState())
            return;
        int before = Stock;
        CreatPiggyBankAddition(outcome.Diamonds * GetPiggyBankRate());
        FromLevel = (before, Stock - before);
    }

    public WinWidget? WidgetFor(GameWinPanel panel) =>
        RunningLevel.Info.CountsForEvents && GetPiggyBankState() ? new PiggyBankWinWidget(panel) : null;

    /// <summary>A later end prolongs the bank. One that has closed meanwhile, or has yet to open, gives way to another.</summary>
    public void SetPiggyBankInfo(string json)
    {
        var info = PiggyBankInfo.Parse(json);
        double start = SaveDates.SecondsSinceYear1(info.Start());
        double end = SaveDates.SecondsSinceYear1(info.End());
        announced = info;
        double close = PlayerRuntimeData.GetPiggyBankClose();
        if (close < start || (end > Now && RunStorage.IsLaterRun(close, start, end)))
            PlayerRuntimeData.CreatePiggyBankData(end);
        else if (close < end)
            PlayerRuntimeData.SetPiggyBankClose(end);
    }

    /// <summary>Puts diamonds into the bank, as many as it still holds.</summary>
    public void CreatPiggyBankAddition(int value)
    {
        int before = Stock;
        int added = Math.Clamp(value, 0, Math.Max(0, GetPiggyBankMax() - before));
        if (added == 0)
            return;
        additionPiggyBank = (before, added);
        PlayerRuntimeData.SetPiggyBankStock(before + added);
        if (TierOf(before + added) != TierOf(before))
            DataAnalysis.RecordPiggyBankReached(before + added);
    }

    /// <summary>Gives the latest filling to whoever shows it last.</summary>
    public (int Original, int Addition) TakeAddition()
    {
        (int, int) latest = additionPiggyBank;
        additionPiggyBank = default;
        return latest;
    }

    /// <summary>Pays what the bank held when the product was ordered, and takes it out, in the save that notes the purchase.</summary>
    public Payment Break(string product)
    {
        int content = PlayerRuntimeData.TakeOrderedPiggyBank(product);
        DataAnalysis.RecordPiggyBankPurchased(content);
        return Wallet.Pay([new(Reward.Diamonds, content)]);
    }

    public bool Sells(string productId) => productId.StartsWith(ProductPrefix, StringComparison.Ordinal);

    public void KeepOrders(TmSaveData.TableItem replaced, TmSaveData.TableItem copy)
    {
        foreach ((string product, int diamonds) in replaced.Owed.PiggyBanks)
            copy.Owed.PiggyBanks.TryAdd(product, diamonds);
    }

    public void GrantLate(string productId) => new RewardsPanel.Show().Begin(Break(productId));

    private int TierOf(int stock) => Math.Max(0, announced!.products.Count(tier => tier.min <= stock) - 1);
}
