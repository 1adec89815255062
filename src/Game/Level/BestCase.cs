using Harborbite.ConfigureTable;
using Harborbite.Items;

namespace Harborbite.Level;

/// <summary>What the guests who are still to be served would bring if all of them ordered and paid the most that there is.</summary>
/// <param name="Guests">How many there are, with those in the room.</param>
public readonly record struct BestCase(int Guests)
{
    private static IReadOnlyList<List<int>> Orders => GameModeBase.LevelController.PlannedOrders;

    private int Dishes => Guests * Orders.Max(order => order.Count);

    private int Gold => (int)(Guests * Orders.Max(Bill) * (PropManager.IsUseDoubleGolds ? 2 : 1) * (1 + BestTip)) + Dishes * BestComboStep;

    /// <summary>As a share of the bill; a booster doubles it.</summary>
    private static float BestTip => GameModeBase.IsTips ? 2 * GameModeBase.LevelController.TipsRate : 0;

    /// <summary>The most that one more dish adds to what a combo has paid.</summary>
    private static int BestComboStep =>
        Enumerable.Range(1, ComboInfoTable.MaxUnInterruptedComboCount).Max(length => ComboGold(length) - ComboGold(length - 1));

    /// <summary>
    /// Whether the level can still be won if it ends with so many more guests than now. Where only a clock ends it, nobody can tell.
    /// </summary>
    public static bool CanWinWith(int extraGuests)
    {
        if (GameModeBase.HasTimeLimit || GameModeBase.GoalTime > 0 || Orders.Count == 0)
            return true;
        int all = GameModeBase.MaxCustomerNum + GameInstance.AddExtraCustomer + extraGuests;
        return new BestCase(all - GameInstance.CustomerKilledCount).IsEnough();
    }

    private bool IsEnough() =>
        PlayerLevelData.CurGoodCount + Guests >= GameModeBase.DemandGood
        && PlayerLevelData.CurProductCount + Dishes >= GameModeBase.DemandProduct
        && PlayerLevelData.CurMaxCombo + Dishes >= GameModeBase.DemandMaxCombo
        && PlayerLevelData.GetGameSceneComboGolds() + Gold >= GameModeBase.DemandComboGolds
        && PlayerLevelData.GetGameSceneTotalGolds() + Gold >= GameModeBase.DemandGold;

    private static int Bill(List<int> order) =>
        order.Sum(dish => CDManager.Table<DishInfoTable>().GetDishPrice(GameModeBase.ShopType, dish));

    private static int ComboGold(int length) =>
        CDManager.Table<CityInfoTable>().GetCombo(GameModeBase.LevelInfo.cityId, GameModeBase.ShopType, length);
}
