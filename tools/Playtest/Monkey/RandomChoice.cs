/*
 * Extends Random with an even pick and a weighted one.
 */
namespace Harborbite.Playtest.Monkey;

/// <summary>Drawing lots.</summary>
public static class RandomChoice
{
    public static T Pick<T>(this Random random, IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];

    /// <summary>The heavier, the more often.</summary>
    public static T Pick<T>(this Random random, IReadOnlyList<(int Weight, T Choice)> choices)
    {
        // With weights 3, 1, 2 a draw of 4 passes the first (4-3=1) and the second (1-1=0) and
        // lands on the third. A weight of zero is never picked.
        int drawn = random.Next(choices.Sum(choice => choice.Weight));
        int index = 0;
        while (drawn >= choices[index].Weight)
        {
            drawn -= choices[index].Weight;
            index++;
        }
        return choices[index].Choice;
    }
}
