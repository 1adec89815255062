using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>The gifts along the home tasks of one room.</summary>
public sealed class YachtRewardsPhaseInfo
{
    public int id { get; init; }
    public int room { get; init; }

    [RefersToText]
    public int roomLanguageID { get; init; }

    public List<stageItem> Stage { get; init; } = [];
}

/// <summary>One gift along the home tasks.</summary>
public sealed class stageItem
{
    public int stageID { get; init; }

    /// <summary>The finished tasks, over all rooms, that earn it.</summary>
    public int TasksCount { get; init; }

    [RefersTo(Referent.Package)]
    public int giftID { get; init; }
}
