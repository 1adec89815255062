namespace Harborbite.ConfigureTable;

/// <summary>A stage of the season pass. The last one of a season is its final chest, which only the gold track has.</summary>
public sealed class SeasonStageInfo
{
    /// <summary>The kind of season: 1 for the treasure season, 2 for the winter season.</summary>
    public int season { get; init; }

    public int stage { get; init; }

    /// <summary>The points that reach it.</summary>
    public int score { get; init; }

    /// <summary>Items, each with its amount. More than one come in a box.</summary>
    public List<List<int>> free { get; init; } = [];

    /// <inheritdoc cref="free"/>
    public List<List<int>> gold { get; init; } = [];
}

/// <summary>The ladders of the seasons, as the game server tells them.</summary>
public sealed class SeasonStageInfoTable : ConfigTable<SeasonStageInfo>
{
    public List<SeasonStageInfo> Of(int season) => Rows.FindAll(row => row.season == season);
}
