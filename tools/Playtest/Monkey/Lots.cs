/*
 * Picks a list element at random, evenly or in proportion to integer weights.
 */
namespace Harborbite.Playtest.Monkey;

/// <summary>Drawing lots.</summary>
public static class Lots
{
    public static T Pick<T>(this Random random, IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];

    /// <summary>The heavier, the more often.</summary>
    public static T Pick<T>(this Random random, IReadOnlyList<(int Weight, T Choice)> choices)
    {
        int lot = random.Next(choices.Sum(choice => choice.Weight));
        // With weights 2 and 3, lot 2 drops to 0, then -3, so the second is chosen.
        return choices.First(choice => (lot -= choice.Weight) < 0).Choice;
    }
}
