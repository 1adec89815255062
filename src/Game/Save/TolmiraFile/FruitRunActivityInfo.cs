/*
 * Plain values of one run, with its times kept as text; RunsAside holds a list of these.
 */
namespace Harborbite.Save.TolmiraFile;

/// <summary>The player's part in one fruit run.</summary>
public sealed class FruitRunActivityInfo
{
    public int eventId { get; set; }
    public string? startTime { get; set; }
    public string? endTime { get; set; }
    public string? settlementTime { get; set; }
    public string? settlementDuration { get; set; }
    public int myRank { get; set; }
    public int myScore { get; set; }
    public bool hasRecivedRewards { get; set; }
    /// <summary>
    /// Starts at -1, so an unset id differs from 0.
    /// </summary>
    public int characterId { get; set; } = -1;
    public int trackId { get; set; } = -1;
}
