namespace Harborbite.Online.HarborbiteApi;

// The season pass. A result is also kept in a file, so these names and types are part of that file's format.

public sealed record GetSeasonDataRequest(int eventId) : Request;

public sealed record GetSeasonDataResult(
    int eventId, string? eventName, long startTime, long endTime, long resultTime, List<SeasonStage>? stages);

/// <summary>A rung of the ladder: the score that reaches it, and what the paid and the free track give.</summary>
public sealed record SeasonStage(int stage, int score, SeasonStageReward? ticketReward, SeasonStageReward? freeReward);

/// <param name="text">The key of a text.</param>
public sealed record SeasonStageReward(int text, int type, List<StageRewardItem>? rewards);

/// <param name="range">The smallest and the largest amount.</param>
public sealed record StageRewardItem(int type, int id, List<int>? range);
