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

    /// <summary>Sweets bring a lost like back with all patience, so one customer's is worth most after that.</summary>
    private const float LikeLost = 0.45f;

    private const float AboutToLeave = 0.2f;

    /// <summary>Patient enough to tip well when his turn comes.</summary>
    private const float Content = 0.7f;

    /// <summary>Whoever waits for more of them finds that the first have lost their patience.</summary>
    private const int ContentGuests = 2;

    private const int FullCounter = 3;

    /// <summary>Somebody is about to cost the level what it asks for.</summary>
    public static bool IsInNeed => CountBelow(CountsLikes ? LikeAtStake : AboutToLeave) > 0;

    private static bool CountsLikes => GameModeBase.DemandGood > 0;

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
    public static Action UseOnceInNeed(EProp? booster)
    {
        if (booster is not { } held || IsChosenBeforehand(held))
            return () => { };
        bool isUsed = false;
        return () =>
        {
            if (isUsed || !IsMomentFor(held))
                return;
            isUsed = true;
            PropManager.AddProp((int)held, 1);
            if (held is EProp.EP_PropSnack or EProp.EP_PropCandy)
                GameLogicManager.Current!.Boosters.UsePropInRestaurant((int)held);
            else
                PropManager.UseProp((int)held, BoostUsedLocation.LEVEL_HUD);
        };
    }

    /// <summary>
    /// A snack is for one impatient customer, candy for several. Double tips want customers who are still content; the others pay when the
    /// counter is full.
    /// </summary>
    private static bool IsMomentFor(EProp booster) => booster switch
    {
        EProp.EP_PropSnack => CountBelow(CountsLikes ? LikeLost : AboutToLeave) > 0,
        EProp.EP_PropCandy => CountBelow(AboutToLeave) > 0 || (CountsLikes && CountBelow(LikeAtStake) > 1),
        EProp.EP_PropAddMoreTip => CountWaiting(patience => patience > Content) >= ContentGuests,
        _ => CountWaiting(_ => true) >= FullCounter,
    };

    private static int CountBelow(float share) => CountWaiting(patience => patience < share);

    /// <summary>How many customers wait with such a share of their patience.</summary>
    private static int CountWaiting(Predicate<float> isCounted) => GameLogicManager.Current!.CusManager.CurOnSeatCustomer.Count(customer =>
        customer is { IsShowMenu: true, IsSeated: true } && isCounted(customer.Satisfaction / customer.MaxSatisfaction));
}
