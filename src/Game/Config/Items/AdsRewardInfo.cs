using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>The gold that advertisements pay in one restaurant.</summary>
public sealed class Adsrewardcontrolinfo
{
    [RefersTo(Referent.Restaurant)]
    public int id { get; init; }

    public int singleGoldCoin { get; init; }

    /// <summary>The most that they pay there in all.</summary>
    public int totalPrizePool { get; init; }

    public int dailyLimit { get; init; }
}

/// <summary>One kind of rewarded advertisement.</summary>
public sealed class Adsrewardtypeinfo
{
    /// <summary>1 not enough gold, 2 level failed, 3 bubble on the map, 4 continue a level.</summary>
    public int adsType { get; init; }

    public int rewardType { get; init; }
    public List<Adsreward> rewards { get; init; } = [];

    /// <summary>In percent.</summary>
    public int probability { get; init; }

    /// <summary>How many are on offer at a time.</summary>
    public int displayTimes { get; init; }

    public int dailyLimit { get; init; }
}

/// <summary>One item that an advertisement can pay.</summary>
public sealed class Adsreward
{
    public int type { get; init; }

    [RefersTo(Referent.Item)]
    public int id { get; init; }

    /// <summary>The least and the most, both inclusive.</summary>
    public List<int> range { get; init; } = [];
}
