using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Save;

namespace Harborbite.Friends.Ranking;

/// <summary>Somebody in a ranking, which is told in the order of its places.</summary>
/// <param name="Picture">A portrait's number or the address of a picture.</param>
/// <param name="Note">Stands below the name.</param>
public sealed record RankedPlayer(string Id, string Name, string Picture, int Frame, int Score, string Note)
{
    /// <summary>What the place pays, in a contest.</summary>
    public IReadOnlyList<Reward> Prize { get; init; } = [];

    /// <summary>By stars, and then by the furthest level. Who is named first stays ahead of an equal.</summary>
    public static IReadOnlyList<RankedPlayer> ByStars(IEnumerable<TmPlayerStatistics> players) =>
    [
        .. players.OrderByDescending(player => player.StarScore).ThenByDescending(player => player.MaxLevel).Select(player =>
            new RankedPlayer(player.PlayFabID, player.PlayerName, player.PicUrl, player.AvatarFrame, player.StarScore,
                PlayerRuntimeData.PlayerStatisticsMaxLevelToString(player.MaxLevel))),
    ];
}
