using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level;

namespace Harborbite.LevelUI.Loss;

/// <summary>The booster that lets a lost level go on, with the texts that offer it.</summary>
/// <param name="Title">Says why the level was lost.</param>
/// <param name="TutorialStep">Tells the tutorial which way of losing this is.</param>
internal sealed record Rescue(int Booster, int StoreRow, int Title, int UseHint, int BuyHint, int TutorialStep)
{
    private const int PerPack = 3;
    private const int TimerStoreID = 101;
    private const int CustomerStore = 102;
    private const int MoreChanceStore = 111;

    private const int NoTimeTxtID = TextIds.TimeIsUp;
    private const int NoCustomerTxtID = TextIds.NoCustomersLeft;
    private const int LimitAbandonTxtID = TextIds.FoodThrownAway;
    private const int LimitBurnTxtID = TextIds.FoodBurnt;
    private const int LimitLastCustomerTxtID = TextIds.CustomerWalkedOut;
    private const int TipUseMoreChanceTxtID = TextIds.UseSecondChance;
    private const int TipBuyMoreChanceTxtID = TextIds.BuySecondChance;
    private const int TipUseAddTimerTxtID = TextIds.UseMoreTime;
    private const int TipBuyAddTimerTxtID = TextIds.BuyMoreTime;
    private const int TipUseMoreTimeTxtID = TextIds.UseMuchMoreTime;
    private const int TipUseAddCustomerTxtID = TextIds.UseMoreCustomers;
    private const int TipBuyAddCustomerTxtID = TextIds.BuyMoreCustomers;
    private const int TipUseMoreCustomersTxtID = TextIds.UseManyMoreCustomers;

    /// <summary>The diamonds for one booster out of the store's pack; never none.</summary>
    public int Price => Math.Max(1, CDManager.Table<StoreInfoTable>().GetItemCost(StoreRow) / PerPack);

    /// <summary>The seconds or customers that the booster adds.</summary>
    public int Amount => Effect is { } effect ? effect.addTime + effect.addMoreVistors : 0;

    /// <summary>Whether the goal can still be reached with it. If not, the level is better begun anew.</summary>
    public bool CanHelp => BestCase.CanWinWith(Effect?.addMoreVistors ?? 0, Effect?.addTime ?? 0);

    private Effect? Effect => CDManager.Table<BoosterInfoTable>().GetEffect(Booster);

    /// <summary>The stronger boosters for time and customers are offered only to a player who owns one.</summary>
    public static Rescue For(ECheckResult result) => result switch
    {
        ECheckResult.ECR_Abandon => SecondChance(LimitAbandonTxtID, tutorialStep: 5),
        ECheckResult.ECR_Burned => SecondChance(LimitBurnTxtID, tutorialStep: 4),
        ECheckResult.ECR_LastCustomer => SecondChance(LimitLastCustomerTxtID, tutorialStep: 3),
        ECheckResult.ECR_TimeOverFail =>
            new Rescue((int)EProp.EP_PropAddTime, TimerStoreID, NoTimeTxtID, TipUseAddTimerTxtID, TipBuyAddTimerTxtID, 1)
                .OrOwned(EProp.EP_PropAddTime2, TipUseMoreTimeTxtID),
        _ =>
            new Rescue((int)EProp.EP_PropAddCustomer, CustomerStore, NoCustomerTxtID, TipUseAddCustomerTxtID, TipBuyAddCustomerTxtID, 2)
                .OrOwned(EProp.EP_PropAddCustomer2, TipUseMoreCustomersTxtID),
    };

    private static Rescue SecondChance(int title, int tutorialStep) =>
        new((int)EProp.EP_PropAddMoreChance, MoreChanceStore, title, TipUseMoreChanceTxtID, TipBuyMoreChanceTxtID, tutorialStep);

    private Rescue OrOwned(EProp stronger, int useHint) =>
        PropManager.HaveProp((int)stronger) ? this with { Booster = (int)stronger, UseHint = useHint } : this;
}
