using Harborbite.Kitchen.Description;

namespace Harborbite.Kitchen.Rules;

/// <summary>How far food gets if it is left alone.</summary>
public enum Doneness
{
    Done,

    /// <summary>It lies on a workbench.</summary>
    Raw,

    /// <summary>It stops for a second step.</summary>
    Halfway,

    /// <summary>It waits in an oven.</summary>
    InOven,
}

/// <summary>What lies in a slot of a row, as the rules see it.</summary>
public readonly record struct Plate(RowSpec Row, Food Food = default, Doneness Doneness = Doneness.Done)
{
    /// <summary>Its ingredient numbers, rising.</summary>
    public IReadOnlyList<int> Held => Food.Numbers;

    public bool Is(DishSpec dish) => Food == Food.Of(dish.Of);
}
