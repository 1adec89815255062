using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One dish of a restaurant.</summary>
public sealed class DishInfo
{
    /// <summary>6000000 + city × 10000 + restaurant × 100 + the dish's number.</summary>
    public int id { get; init; }

    [RefersTo(Referent.City)]
    public int cityID { get; init; }

    [RefersTo(Referent.Restaurant)]
    public int region { get; init; }

    public int num { get; init; }
    public int flag { get; init; }
    public string name { get; init; } = "";
    public string? storeimg { get; init; }
    public string? useimg { get; init; }

    /// <summary>How much work the dish is, for the order generators.</summary>
    public double cmplx { get; init; }

    /// <summary>The main level from which the dish is ordered.</summary>
    public int minLevel { get; init; }

    public List<int>? tipRange { get; init; }

    /// <summary>A small number within the restaurant, not the id of a <see cref="DishGroupInfo"/>.</summary>
    public int dishGroup { get; init; }

    /// <summary>The plates of a composite dish, in order; null for a plain dish.</summary>
    [RefersTo(Referent.Dish)]
    public List<int>? dishes { get; init; }

    /// <summary>The ingredients in the order in which they are put together.</summary>
    [RefersTo(Referent.Ingredient)]
    public List<int> foods { get; init; } = [];

    /// <summary>Order weights, by the number of different first levels among the dishes on offer.</summary>
    public List<int> weights { get; init; } = [];
}

/// <summary>Dishes that the order generators weigh together.</summary>
public sealed class DishGroupInfo
{
    public int id { get; init; }

    [RefersTo(Referent.Restaurant)]
    public int region { get; init; }

    public int cityId { get; init; }
    public int weight { get; init; }

    [RefersTo(Referent.Machine)]
    public List<int> machines { get; init; } = [];

    [RefersTo(Referent.Dish)]
    public List<int> dishes { get; init; } = [];
}
