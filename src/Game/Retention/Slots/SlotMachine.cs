using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Retention.Slots;

/// <summary>What the next pull takes.</summary>
public enum PullType
{
    Free,
    YachtGold,

    /// <summary>A video, which brings a free pull.</summary>
    Video,
    Diamonds,
    ShortOfDiamonds,
}

/// <summary>How a pull was paid for, as the analytics name it.</summary>
public enum SlotPullCostType { None, CREDITS, DIAMONDS, REWARD_VIDEO, FREE }

/// <summary>A pull whose prize is paid already; the machine only has to show it.</summary>
public sealed record SlotPull(SlotResult Result, Payment Paid);

/// <summary>The slot machine behind its panel: what a pull takes and brings. It opens after level 9, with free pulls each day.</summary>
public sealed class SlotMachine : Feature<SlotMachine>
{
    public const int contReduceYachtMoney = 100;
    public const int contExchangeDiamonds = 10;
    public const int MaxFreeTimes = 3;

    private const AdPlacement Placement = AdPlacement.RewardedVideoSlotMachine;

    private bool isFreeByVideo;

    public static int FreeTimes
    {
        get => Math.Max(0, PlayerRuntimeData.SaveDataRef?.SlotMachineFreeTimes ?? 0);
        private set => PlayerRuntimeData.SaveDataRef?.SlotMachineFreeTimes = Math.Clamp(value, 0, MaxFreeTimes);
    }

    public static PullType NextPull
    {
        get
        {
            if (FreeTimes >= 1)
                return PullType.Free;
            if (PlayerRuntimeData.YachtGolds() >= contReduceYachtMoney)
                return PullType.YachtGold;
            if (IsVideoReady)
                return PullType.Video;
            return PlayerRuntimeData.PlayerDiamons() >= contExchangeDiamonds ? PullType.Diamonds : PullType.ShortOfDiamonds;
        }
    }

    /// <summary>How many pulls the player could pay for now without diamonds; none before the machine opens.</summary>
    public static int PullsInHand => PlayerRuntimeData.IsCanUsableMiniGameSlotMachine()
        ? FreeTimes + PlayerRuntimeData.YachtGolds() / contReduceYachtMoney
        : 0;

    private static bool IsVideoReady => PlayerRuntimeData.WatchSlotMachineAdv(checkOnly: true) < 1
        && AdsManager.IsRewardedAdReady(Placement) && !AdsManager.IsShowing;

    public SlotOdds Odds { get; } = new();

    public override void NewDay()
    {
        PlayerRuntimeData.ResetSlotMachineFreeTimes();
        UIManager.UpdateOpendWindowInfo<SlotMachineDialog>(Common.SlotMachineDialog, dialog => dialog.CatchUp());
    }

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is { IsWon: true, IsCityLevel: true } && PlayerRuntimeData.IsCanUsableMiniGameSlotMachine())
            PlayerRuntimeData.UnlockMiniGame(EMiniGameType.EMGT_SlotMachine);
    }

    /// <summary>Takes the price and pays the prize, in one save. Null if the player cannot pay for a pull.</summary>
    public SlotPull? Pull()
    {
        PullType price = NextPull;
        if (price is PullType.Video or PullType.ShortOfDiamonds)
            return null;
        (SlotPullCostType cost, int amount) = Charge(price);
        SlotResult result = Draw(isFree: price == PullType.Free);
        Payment paid = Wallet.Pay([result.Prize], terms: PayTerms.ToHighestCity);
        TaskEvents.Report(EDailyTaskType.EDTT_PlaySlot);
        TaskEvents.Report(EActivityTaskType.PlaySlot);
        if (!Booster.IsCurrency(result.Prize.Item))
            TaskEvents.Report(EDailyTaskType.EDTT_SlotRewardProp);
        DataAnalysis.RecordSlotPlayed($"{cost}", amount, NameOf(result.Prize.Item), result.Prize.Count);
        return new(result, paid);
    }

    /// <summary>Shows the video that brings a free pull. The wait for the next one begins with it.</summary>
    public void WatchVideo(Action? onWatched)
    {
        if (!IsVideoReady)
            return;
        PlayerRuntimeData.WatchSlotMachineAdv(checkOnly: false);
        PlayerRuntimeData.Save();
        AdsManager.ShowRewardedAd(Placement, OnRewardedAdsCompleted);

        void OnRewardedAdsCompleted()
        {
            FreeTimes++;
            isFreeByVideo = true;
            PlayerRuntimeData.Save();
            onWatched?.Invoke();
        }
    }

    private (SlotPullCostType Cost, int Amount) Charge(PullType price)
    {
        switch (price)
        {
            case PullType.YachtGold:
                PlayerRuntimeData.YachtGolds(-contReduceYachtMoney, EExpendTargetType.SlotMachine);
                return (SlotPullCostType.CREDITS, contReduceYachtMoney);
            case PullType.Diamonds:
                PlayerRuntimeData.PlayerDiamons(-contExchangeDiamonds, expendTargetType: EExpendTargetType.YachtCoin);
                return (SlotPullCostType.DIAMONDS, contExchangeDiamonds);
            default:
                FreeTimes--;
                SlotPullCostType cost = isFreeByVideo ? SlotPullCostType.REWARD_VIDEO : SlotPullCostType.FREE;
                isFreeByVideo = false;
                return (cost, 0);
        }
    }

    private SlotResult Draw(bool isFree)
    {
        if (PlayerRuntimeData.IsSlotFirstPlay())
            return Odds.Draw(isFree);
        PlayerRuntimeData.SlotPlayed(1);
        return SlotOdds.First();
    }

    private static string NameOf(int item) => item switch
    {
        Reward.Gold => "Gold",
        Reward.Diamonds => "Diamond",
        Reward.YachtGold => "YGold",
        _ => $"Prop{item}",
    };
}
