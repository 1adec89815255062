namespace Harborbite.Core.Utilities;

/// <summary>Draws for the lists of tasks.</summary>
public static class GameUtility
{
    /// <summary>
    /// Draws distinct items and takes them out of <paramref name="input"/>. A list that is too short is handed back itself.
    /// </summary>
    public static List<T> RandomList<T>(int count, List<T> input)
    {
        if (input.Count < count)
        {
            Log.Error("[GameUtility] Dont contains enough item;");
            return input;
        }

        List<T> drawn = [];
        while (drawn.Count < count)
        {
            int index = Rng.Range(0, input.Count);
            drawn.Add(input[index]);
            input.RemoveAt(index);
        }
        return drawn;
    }
}
