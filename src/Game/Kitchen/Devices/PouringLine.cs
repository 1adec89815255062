namespace Harborbite.Kitchen.Devices;

/// <summary>The cups that one spout or bottle fills in turn, in the order in which they will be done.</summary>
public sealed class PouringLine
{
    private readonly List<TmProductContainer> cups = [];

    /// <summary>The seconds in which the first of them will be full.</summary>
    private float left;

    /// <summary>The cup whose turn it is, as of the last <see cref="RemoveFull"/>; null when all are full.</summary>
    public TmProductContainer? First => cups.Count > 0 ? cups[0] : null;

    /// <summary>No other cup waits behind the first.</summary>
    public bool IsLast => cups.Count == 1;

    /// <summary>A cup that waits for its turn has nothing in it, however far its time is gone.</summary>
    public static void FillOnlyByPouring(TmProductContainer cup)
    {
        cup.Poured = 0;
        cup.Emptied.Add(() => cup.Poured = 0);
    }

    public void Add(TmProductContainer cup)
    {
        cups.Remove(cup);
        cups.Add(cup);
        ShareTime();
    }

    /// <summary>Goes on to the first cup that is not yet full.</summary>
    public void RemoveFull()
    {
        while (cups.Count > 0 && (!cups[0].IsFilling || cups[0].Poured >= 1))
        {
            cups.RemoveAt(0);
            ShareTime();
        }
    }

    public void Clear() => cups.Clear();

    /// <summary>Lets time pass for the first cup.</summary>
    /// <param name="runs">False while the spout and the cup are still on their way to each other.</param>
    public void Pour(float seconds, bool runs)
    {
        if (runs)
            FillFirst(seconds);
        left -= seconds;
    }

    private void FillFirst(float seconds)
    {
        RemoveFull();
        if (First is { } cup)
            cup.Poured = left > seconds ? cup.Poured + (1 - cup.Poured) * seconds / left : 1;
    }

    /// <summary>Gives the first in line so much time that each of the others is full, too, when it is done.</summary>
    private void ShareTime()
    {
        left = float.MaxValue;
        for (int i = 0; i < cups.Count; i++)
            left = Math.Min(left, cups[i].SecondsToFill / (i + 1));
    }
}
