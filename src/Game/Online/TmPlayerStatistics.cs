using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Online;

/// <summary>What the backend tells of a friend.</summary>
/// <param name="MaxLevel">The furthest level: city × 4096 + main level × 16 + sub-level.</param>
public readonly record struct TmPlayerStatistics(
    string PlayFabID, string PlayerName, int MaxLevel, int StarScore, string PicUrl, int AvatarFrame)
{
    public int City => MaxLevel >> PackedCityShift & 0xF;

    /// <summary>The furthest main level within that city.</summary>
    public int Level => MaxLevel >> PackedLevelShift & 0xFF;
}
