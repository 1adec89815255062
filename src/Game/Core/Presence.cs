using Harborbite.Engine.Inputs;

namespace Harborbite.Core;

/// <summary>
/// On which of his days the player was there last: he has started the game on it, or touched it since. A day on which only its window was
/// open is none of his.
/// </summary>
public static class Presence
{
    private static readonly PerStart<DateTime> day = new(() => PlayerDay.Today);

    public static DateTime Day => day.Value;

    public static bool IsToday => Day == PlayerDay.Today;

    /// <summary>Comes once in a frame.</summary>
    internal static void Update()
    {
        if (Input.WasUsed)
            day.Value = PlayerDay.Today;
    }
}
