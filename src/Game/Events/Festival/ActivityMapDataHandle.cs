using Harborbite.Save;

namespace Harborbite.Events.Festival;

/// <summary>Remembers for one start of the game how far the player was, so that each building greets its level only once.</summary>
public static class ActivityMapDataHandle
{
    private static Memory State => Session.Get<Memory>();

    /// <summary>Notes how far the player is, on the first visit of this start.</summary>
    public static void ActivityMapInitialData() => State.MaxMainLevel ??= PlayerRuntimeData.LastPassedMaxActivityLevelByWorld();

    /// <summary>The highest level of the main path that was passed when the map was first opened.</summary>
    public static int GetActMaxMainLevel() => State.MaxMainLevel ?? 0;

    /// <summary>Whether a building is asked about for the first time.</summary>
    public static bool CheckIsFirstAffectedLevels(int level) => State.AffectedLevels.Add(level);

    private sealed class Memory
    {
        public readonly HashSet<int> AffectedLevels = [];

        public int? MaxMainLevel { get; set; }
    }
}
