using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>The reward for one place of a ranking.</summary>
public sealed class TopRankInfo
{
    public int id { get; init; }

    [RefersTo(Referent.Package)]
    public int rewardId { get; init; }
}

/// <summary>The rewards of a score ranking, first place first.</summary>
public sealed class TopRankInfoTable : ConfigTable<TopRankInfo>
{
    public int GetRankTreasureBox(int rank) => RowAt(rank)?.rewardId ?? -1;
}
