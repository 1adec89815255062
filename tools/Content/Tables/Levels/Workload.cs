using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// What there is to do in a row of a certain hardness, at the difficulty for which it is made: how many customers come, how fast, what
/// they order, and how long that takes.
/// </summary>
public sealed class Workload(RowPlan plan, Menu menu, float hardness)
{
    public const double StartWaitSeconds = 1;

    private const double DefaultComplexity = 6;

    /// <summary>Smaller orders do not make a combo goal easier: there is nothing to serve in a row.</summary>
    private const double MinComboDensity = 1.8;

    private readonly RestaurantRecipe recipe = plan.Recipe;

    public int Customers => plan.Special?.Customers ?? RoundTo(1, At(recipe.Customers));

    public double Patience => OrderBounds.Patience.Clamp(At(recipe.PatienceSeconds));

    /// <summary>The seconds in which a customer has to be served for the goal.</summary>
    public double Gap => OrderBounds.Spawn.Clamp(AtPace(recipe.SecondsBetweenCustomers));

    /// <summary>The seconds between two customers.</summary>
    public double DoorGap => plan.IsCrowded ? OrderBounds.Spawn.Clamp(Gap * recipe.TimedCrowding) : Gap;

    /// <summary>The dishes that a customer orders.</summary>
    public double Density =>
        OrderBounds.Density.Clamp(Math.Max(plan.Goal.IsForCombos ? MinComboDensity : 0, AtPace(recipe.DishesPerCustomer)));

    public double Complexity => menu.MeanComplexity(plan.Level, recipe.Cravings) * Plates ?? DefaultComplexity;

    /// <summary>What a dish fetches on average.</summary>
    public double DishPrice => menu.MeanPrice(plan.Level, recipe.Cravings) * Plates
        ?? float.Lerp(recipe.DishPrice.X, recipe.DishPrice.Y, plan.Progress);

    /// <summary>The seconds from the start of the level until all customers are served, at the pace that the goal needs.</summary>
    public double ServingSeconds => StartWaitSeconds + LevelController.WalkTime + Customers * Gap;

    /// <summary>0 where none runs.</summary>
    public int Timer => plan.Goal.IsTimed ? RoundTo(5, NeededSeconds) : 0;

    /// <summary>
    /// The customers on whom the goal counts. It follows the timer's rounding, so that a little harder is never much harder.
    /// </summary>
    public double CountedCustomers => plan.Goal.IsTimed ? Customers * Timer / NeededSeconds : Customers;

    public int CountedDishes => RoundTo(1, CountedCustomers * Density);

    private double Plates => menu.HasTowers(plan.Level) ? Math.Max(1, AtPace(recipe.PlatesPerDish)) : 1;

    private bool IsOnWayToKey => plan.SubLevel <= plan.KeySubLevel;

    private float PaceShare => IsOnWayToKey && plan.Help.KeepsPace ? recipe.SteadyPace : 1;

    private double NeededSeconds => ServingSeconds + At(recipe.SpareSeconds);

    /// <summary>Rounds to a multiple of the step, and never to 0.</summary>
    public static int RoundTo(int step, double value) => Math.Max(1, (int)Math.Round(value / step)) * step;

    public double At(Vector2 range) => float.Lerp(range.X, range.Y, hardness);

    private double AtPace(Vector2 range) => float.Lerp(range.X, range.Y, hardness * PaceShare);
}
