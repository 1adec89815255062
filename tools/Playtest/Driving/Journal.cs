/*
 * Keeps a short queue of timed input lines, oldest first, for failure messages to print.
 */
namespace Harborbite.Playtest.Driving;

/// <summary>The last things that the player did.</summary>
internal sealed class Journal
{
    private const int Length = 20;

    private readonly Queue<string> entries = new();

    public void Note(string input)
    {
        entries.Enqueue($"{Time.Unscaled,8:0.00} s  {input}");
        // Each call adds one line, so removing one keeps 20.
        if (entries.Count > Length)
            entries.Dequeue();
    }

    public override string ToString() => entries.Count == 0 ? "  none" : string.Join('\n', entries);
}
