using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level.Control;

namespace Harborbite.Level;

/// <summary>
/// What the guests who are still to be served bring a quick hand: they order as the level's guests do, and all that they get is one long
/// combo.
/// </summary>
/// <param name="Guests">How many there are, with those in the room.</param>
public readonly record struct BestCase(int Guests)
{
    private const int MaxCombo = ComboInfoTable.MaxUnInterruptedComboCount;

    private static IReadOnlyList<List<int>> Orders => GameModeBase.LevelController.PlannedOrders;

    private int Dishes => (int)Math.Ceiling(Guests * Orders.Average(order => order.Count));

    /// <summary>The dishes of the combo, with those that it has already.</summary>
    private int ComboLength => ComboInfoTable.LastComboCount + Dishes;

    private int ComboGold => GoldOfCombo(ComboLength) - GoldOfCombo(ComboInfoTable.LastComboCount);

    private int Gold
    {
        get
        {
            int priceFactor = PropManager.IsUseDoubleGolds ? 2 : 1;
            return (int)(Guests * Orders.Average(Bill) * (priceFactor + BestTip)) + ComboGold;
        }
    }

    /// <summary>As a share of the bill.</summary>
    private static float BestTip
    {
        get
        {
            if (!GameModeBase.IsTips)
                return 0;
            bool isDoubled = GameLogicManager.Current?.CusManager.DoubleTipNum > 0;
            return GameModeBase.LevelController.TipsRate * (isDoubled ? 2 : 1);
        }
    }

    /// <summary>Whether the level can still be won if it goes on with so many more guests or seconds.</summary>
    public static bool CanWinWith(int extraGuests, int extraSeconds)
    {
        if (GameModeBase.GoalTime > 0)
            return true;
        if (GameModeBase.HasTimeLimit)
            return CanWinIn(GameModeBase.MaxTime + GameInstance.AddExtraTime + extraSeconds - GameInstance.PlayTime);
        if (Orders.Count == 0)
            return true;
        int all = GameModeBase.MaxCustomerNum + GameInstance.AddExtraCustomer + extraGuests;
        return new BestCase(all - GameInstance.CustomerKilledCount).IsEnough();
    }

    /// <summary>
    /// Against a clock it is the pace that counts. A good cook brings in hardly more than the player's own pace and that of the goal come
    /// to together.
    /// </summary>
    private static bool CanWinIn(double seconds)
    {
        double share = seconds / Math.Max(1, GameInstance.PlayTime);
        return GameModeBase.Counts.All(goal =>
        {
            double atOwnPace = Math.Ceiling(goal.Reached * share);
            double atGoalPace = Math.Ceiling(goal.Demand * share);
            return goal.Reached + atOwnPace + atGoalPace >= goal.Demand;
        });
    }

    private bool IsEnough() =>
        PlayerLevelData.CurGoodCount + Guests >= GameModeBase.DemandGood
        && PlayerLevelData.CurProductCount + Dishes >= GameModeBase.DemandProduct
        && PlayerLevelData.CurMaxCombo + ComboLength / MaxCombo >= GameModeBase.DemandMaxCombo
        && PlayerLevelData.GetGameSceneComboGolds() + ComboGold >= GameModeBase.DemandComboGolds
        && PlayerLevelData.GetGameSceneTotalGolds() + Gold >= GameModeBase.DemandGold;

    private static int Bill(List<int> order) =>
        order.Sum(dish => CDManager.Table<DishInfoTable>().GetDishPrice(GameModeBase.ShopType, dish));

    /// <summary>After the longest combo that is paid, the next begins.</summary>
    private static int GoldOfCombo(int length)
    {
        return length / MaxCombo * GoldOf(MaxCombo) + GoldOf(length % MaxCombo);

        static int GoldOf(int dishes) =>
            CDManager.Table<CityInfoTable>().GetCombo(GameModeBase.LevelInfo.cityId, GameModeBase.ShopType, dishes);
    }
}
