using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level.Customers;
using Harborbite.Tutorial;

namespace Harborbite.Level.Control;

/// <summary>What boosters do to the running level.</summary>
public sealed class LevelBoosters(GameLogicManager level)
{
    private bool isUsedAddCustomer;
    private float autoServerTime;

    /// <summary>The seconds or customers for which one of the short boosters still works; 0 for any other.</summary>
    public int BoosterLeft(EProp booster) => booster switch
    {
        EProp.EP_PropAutoServer => (int)MathF.Ceiling(Math.Max(0, autoServerTime)),
        EProp.EP_PropAddMoreTip => level.CusManager.DoubleTipNum,
        EProp.EP_PropOnlyDrink => level.CusManager.OnlyDrinkNum,
        _ => 0,
    };

    /// <summary>Gives a candy to every waiting customer, or a snack to the least patient one. Without a taker nothing is spent.</summary>
    public void UsePropInRestaurant(int PropID)
    {
        var isCandy = PropID == (int)EProp.EP_PropCandy;
        List<Customer> takers = [];
        if (isCandy)
            takers.AddRange(level.CusManager.CurOnSeatCustomer);
        else if (PropID == (int)EProp.EP_PropSnack && level.CusManager.GetDemandCustomerByMinSatisfaction() is { } neediest)
            takers.Add(neediest);
        takers.RemoveAll(customer => customer.MyStatus != ECustomerStatus.CS_Waiting);
        foreach (var customer in takers)
        {
            customer.IsNormal = true;
            LevelScreens.Boosters?.UseCandySingle(customer, isCandy);
        }
        if (takers.Count > 0)
            PropManager.UseProp(PropID, BoostUsedLocation.LEVEL_HUD, Force: Booster.TryUseLent(PropID));
    }

    /// <summary>After a second chance that brought extra customers, lets the first of them come at once.</summary>
    public void FixedCustomerPresentTimeByProp()
    {
        if (TakeFlag(ref isUsedAddCustomer))
            level.Arrivals.LastCustomerPresentTime = Time.Now;
    }

    /// <summary>Has the tutorial explain the frozen combo, now or when it comes into use.</summary>
    public static void OfferLessons() => WhenInUse(PropManager.IsUseFreezeCombo, PropManager.IsUsingProp_FreezeCombo, UseFreezeCombo);

    public void Listen()
    {
        WhenInUse(PropManager.IsUseNoBurn, PropManager.IsUsingProp_NoBurn, ShowNoBurnPanEffect);
        PropManager.IsUsingProp_AddMoreVistors.Add(UseAddMoreVistorsProp);
    }

    public void Step(float seconds)
    {
        if (autoServerTime <= 0 && TakeFlag(ref PropManager.IsUseAutoServer))
            autoServerTime = CDManager.Table<BoosterInfoTable>().GetAutoServerTime();
        if (autoServerTime > 0)
        {
            level.AutoServer();
            autoServerTime -= seconds;
        }
        if (TakeFlag(ref PropManager.IsUseOnlyDrink))
            level.CusManager.ChangeOnlyDrinkNum();
        if (TakeFlag(ref PropManager.IsUseTip))
            level.CusManager.ChangeDoubleTipNum();
    }

    private void ShowNoBurnPanEffect() => Array.ForEach(level.HightLightDeviceList, device => device.ShowNonStickPanEffect());

    private static void WhenInUse(bool isInUse, Signal comesIntoUse, Action act)
    {
        if (isInUse)
            act();
        else
            comesIntoUse.Add(act);
    }

    private static void UseFreezeCombo()
    {
        if (Global.IsJumpingScene)
            return;
        var display = GameModeBase.LevelGoal == GoalType.ForComboGolds ? LevelScreens.Hud?.freezeCombo : LevelScreens.Hud?.Combo;
        BeginnerGuideManager.CheckTutorial(TriggerType.PropUsingInLevel, (int)EProp.EP_PropFreezeCombo, display);
    }

    private static bool TakeFlag(ref bool flag)
    {
        var wasSet = flag;
        flag = false;
        return wasSet;
    }

    private void UseAddMoreVistorsProp() => isUsedAddCustomer = true;
}
