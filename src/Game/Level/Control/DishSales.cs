using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level.Customers;
using Harborbite.Save;

namespace Harborbite.Level.Control;

/// <summary>Books what a served dish earns: its price, the tip, the like, and what tasks and goals make of them.</summary>
public static class DishSales
{
    /// <summary>Achievements name a dish group as its number plus this times the restaurant.</summary>
    private const int DishGroupsPerRestaurant = 1000;

    /// <summary>Books a dish that is on its way to a customer, who leaves if it was the last.</summary>
    public static void Sell(int dishId, Customer customer, bool countsForTasks = true)
    {
        if (countsForTasks)
            CountSaleForTasks();
        CountSale(dishId);
        customer.ChangeDemandStatus(dishId, IsOK: true);
        CalPrice(dishId);
        CDManager.ExtraHandle<ComboInfoTable>()!.Active(0, false);
        if (customer.IsAllDemandOK())
        {
            customer.CalTips();
            if (customer.IsGetGood)
                CountLike(countsForTasks);
            customer.WaitLeave(ECustomerLeaveReason.CLR_DemandOK);
        }

        if (GameModeBase.DemandGold != 0)
            LevelScreens.Hud?.WillChangeCurrentTarget(PlayerLevelData.GetGameSceneTotalGolds());
        if (GameModeBase.DemandComboGolds != 0)
            LevelScreens.Hud?.WillChangeCurrentTarget(PlayerLevelData.GetGameSceneComboGolds());
    }

    /// <summary>Earns the price of one dish, and returns it.</summary>
    public static int CalPrice(int productId)
    {
        var price = CDManager.Table<DishInfoTable>().GetDishPrice(GameModeBase.ShopType, productId);
        if (PropManager.IsUseDoubleGolds)
            price *= 2;
        PlayerLevelData.CurEarnGolds += price;
        return price;
    }

    private static void CountLike(bool countsForTasks)
    {
        PlayerLevelData.CurGoodCount++;
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_GetLikes, 0, 1);
        if (GameModeBase.DemandGood == 0)
            return;
        if (countsForTasks)
            TaskEvents.Report(EDailyTaskType.EDTT_GetGoodTimes);
        LevelScreens.Hud?.WillChangeCurrentTarget(PlayerLevelData.CurGoodCount);
    }

    private static void CountSaleForTasks()
    {
        TaskEvents.Report(EDailyTaskType.EDTT_OfferDish);
        TaskEvents.Report(EActivityTaskType.OfferDish);
        if (Common.CheckIsActivityRegion(GameModeBase.ShopType))
            TaskEvents.Report(EActivityTaskType.ChristamsRestOfferDish);
    }

    private static void CountSale(int dishId)
    {
        var group = CDManager.Table<DishInfoTable>().GetDishgroup(dishId) + DishGroupsPerRestaurant * GameModeBase.ShopType;
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_SaledFoods, dishId, 1);
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_SaledDishes, 0, 1);
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_SaledFoods, group, 1);

        PlayerLevelData.CurProductCount++;
        if (GameModeBase.DemandProduct != 0)
            LevelScreens.Hud?.WillChangeCurrentTarget(PlayerLevelData.CurProductCount);
    }
}
