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

    /// <summary>Somebody is about to cost the level what it asks for.</summary>
    public static bool IsInNeed => GameLogicManager.Current!.CusManager.CurOnSeatCustomer.Any(customer =>
        customer is { IsShowMenu: true, IsSeated: true }
        && customer.Satisfaction < customer.MaxSatisfaction * (GameModeBase.DemandGood > 0 ? LikeAtStake : AboutToLeave));

    public static bool IsChosenBeforehand(EProp booster) => (int)booster / 100 == (int)EProp.EP_PropNoBurn / 100;

    /// <summary>Whether a booster that is chosen beforehand helps in a level.</summary>
    public static bool Suits(EProp booster, LevelInfo level) => booster switch
    {
        EProp.EP_PropGreenFood => level.Goal == GoalType.ForGolds,
        EProp.EP_PropNoBurn => level.limits.noBurn || level.limits.noTrash,
        EProp.EP_PropFreezeCombo => level.Goal == GoalType.ForComboGolds,
        _ => true,
    };

    /// <summary>Uses a booster that is not chosen beforehand, the first time that it is called in need.</summary>
    public static Action UseOnceInNeed(EProp? booster) => () =>
    {
        if (booster is not { } held || IsChosenBeforehand(held) || !IsInNeed)
            return;
        PropManager.AddProp((int)held, 1, false);
        if (held is EProp.EP_PropSnack or EProp.EP_PropCandy)
            GameLogicManager.Current!.Boosters.UsePropInRestaurant((int)held);
        else
            PropManager.UseProp((int)held, BoostUsedLocation.LEVEL_HUD);
        booster = null;
    };
}
