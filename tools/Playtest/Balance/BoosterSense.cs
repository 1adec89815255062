using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;

namespace Harborbite.Playtest.Balance;

/// <summary>When a player reaches for which booster.</summary>
public static class BoosterSense
{
    /// <summary>A little more patience than a like needs.</summary>
    private const float LikeAtStake = 0.56f;

    private const float AboutToLeave = 0.2f;

    private const int FullCounter = 3;

    /// <summary>Somebody is about to cost the level what it asks for.</summary>
    public static bool IsInNeed => GameLogicManager.Current!.CusManager.CurOnSeatCustomer.Any(customer =>
        customer is { IsShowMenu: true, IsSeated: true }
        && customer.Satisfaction < customer.MaxSatisfaction * (GameModeBase.DemandGood > 0 ? LikeAtStake : AboutToLeave));

    public static bool IsChosenBeforehand(EProp booster) => (int)booster / 100 == (int)EProp.EP_PropNoBurn / 100;

    /// <summary>Whether a booster is meant for what a level asks for.</summary>
    public static bool Suits(EProp booster, LevelInfo level) => booster switch
    {
        EProp.EP_PropGreenFood or EProp.EP_PropAddMoreTip => level.Goal == GoalType.ForGolds,
        EProp.EP_PropNoBurn => level.limits.noBurn || level.limits.noTrash,
        EProp.EP_PropFreezeCombo => level.Goal == GoalType.ForComboGolds,
        EProp.EP_PropOnlyDrink => level.Goal is GoalType.ForDishes or GoalType.ForLikes,
        EProp.EP_PropSnack or EProp.EP_PropCandy => level.limits.noAwayVistors || level.Goal == GoalType.ForLikes,
        _ => true,
    };

    /// <summary>Uses a booster that is not chosen beforehand, the first time that it is worth most.</summary>
    public static Action UseOnceInNeed(EProp? booster) => () =>
    {
        if (booster is not { } held || IsChosenBeforehand(held) || !IsMomentFor(held))
            return;
        PropManager.AddProp((int)held, 1, false);
        if (held is EProp.EP_PropSnack or EProp.EP_PropCandy)
            GameLogicManager.Current!.Boosters.UsePropInRestaurant((int)held);
        else
            PropManager.UseProp((int)held, BoostUsedLocation.LEVEL_HUD);
        booster = null;
    };

    /// <summary>Sweets are for the impatient; the others pay when the counter is full.</summary>
    private static bool IsMomentFor(EProp booster) => booster is EProp.EP_PropSnack or EProp.EP_PropCandy
        ? IsInNeed
        : GameLogicManager.Current!.CusManager.CurOnSeatCustomer.Count(customer => customer.IsShowMenu) >= FullCounter;
}
