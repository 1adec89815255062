namespace Harborbite.Kitchen.Rules;

/// <summary>Some of a kitchen's ingredients, each at most once and in no order.</summary>
public readonly record struct Food(ulong Bits)
{
    /// <summary>The highest number that an ingredient can have.</summary>
    public const int LastIngredient = 63;

    public bool IsEmpty => Bits == 0;

    public int Count => BitOperations.PopCount(Bits);

    /// <summary>Its lowest ingredient number.</summary>
    public int First => BitOperations.TrailingZeroCount(Bits);

    /// <summary>Its ingredient numbers, rising.</summary>
    public List<int> Numbers => IsEmpty ? [] : [First, .. (this - Of(First)).Numbers];

    public static Food operator +(Food some, Food more) => new(some.Bits | more.Bits);

    public static Food operator -(Food some, Food less) => new(some.Bits & ~less.Bits);

    /// <summary>The number 0 stands for no ingredient.</summary>
    public static Food Of(int ingredient) => new(ingredient == 0 ? 0 : 1UL << ingredient);

    public static Food Of(IEnumerable<int> ingredients) => ingredients.Aggregate(default(Food), (food, number) => food + Of(number));

    public bool HasAll(Food other) => (other - this).IsEmpty;

    public bool HasAny(Food other) => (Bits & other.Bits) != 0;

    public override string ToString() => string.Join(' ', Numbers);
}
