using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>A record of statistics that hears how each try at a level goes.</summary>
public interface IDDNAEventListener
{
    void OnMissionStarted(LevelInfo level);

    void OnMissionCompleted(LevelInfo level);

    void OnMissionFailed(LevelInfo level);

    /// <summary>The goal was missed, and the offer to continue opens.</summary>
    void OnMissionFailTriggered(LevelInfo level);

    void OnMissionAbandoned(LevelInfo level);
}
