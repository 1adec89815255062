namespace Harborbite.Online.HarborbiteApi;

// The season pass. A result is also kept in a file, so these names and types are part of that file's format, and each record has a
// constructor without arguments for its reader.

public sealed record GetSeasonDataRequest(int eventId) : Request;

[Serializable]
public sealed record GetSeasonDataResult(
    int eventId, string? eventName, long startTime, long endTime, long resultTime, List<SeasonStage>? stages)
{
    private GetSeasonDataResult()
        : this(0, null, 0, 0, 0, null)
    {
    }
}

/// <summary>A rung of the ladder: the score that reaches it, and what the paid and the free track give.</summary>
[Serializable]
public sealed record SeasonStage(int stage, int score, SeasonStageReward? ticketReward, SeasonStageReward? freeReward)
{
    private SeasonStage()
        : this(0, 0, null, null)
    {
    }
}

/// <param name="text">The key of a text.</param>
/// <param name="type">0 for a plain item; else the look of the box that holds several.</param>
[Serializable]
public sealed record SeasonStageReward(int text, int type, List<StageRewardItem>? rewards)
{
    private SeasonStageReward()
        : this(0, 0, null)
    {
    }
}

/// <param name="range">The smallest and the largest amount.</param>
[Serializable]
public sealed record StageRewardItem(int type, int id, List<int>? range)
{
    private StageRewardItem()
        : this(0, 0, null)
    {
    }
}
