namespace Harborbite.Online.HarborbiteApi;

// The ranked events and the jackpot. Times are seconds since 1970, UTC; a reward maps item ids to counts.

/// <summary>An event as the server runs it.</summary>
public record EventDetail
{
    public int eventId { get; init; }
    public string? eventName { get; init; }
    public long startTime { get; init; }
    public long endTime { get; init; }
    public long resultTime { get; init; }

    /// <summary>For how many seconds the results are shown.</summary>
    public int resultDuration { get; init; }

    /// <summary>"ACTIVE", then "PENDING", then "RESULT_READY".</summary>
    public string? eventStatus { get; init; }

    /// <summary>One reward for each place, from the first.</summary>
    public List<Dictionary<int, int>>? rewards { get; init; }

    public List<Stage>? stages { get; init; }
}

/// <summary>Where the player stands in an event.</summary>
public abstract record EventStanding
{
    public string? userId { get; init; }
    public int eventId { get; init; }

    /// <summary>0 while the player is in no group.</summary>
    public int groupId { get; init; }

    public int currentScore { get; init; }
    public int characterId { get; init; }

    /// <summary>Null while there is nothing to collect.</summary>
    public List<Dictionary<int, int>>? rewards { get; init; }

    public List<GroupUser>? groupUsers { get; init; }
}

/// <summary>A stage of the golden hat event, and the hats that reach it.</summary>
public sealed record Stage(int hats, Dictionary<int, int>? rewards);

/// <param name="characterId">The racer chosen for the fruit run.</param>
public sealed record GroupUser(int currentScore, int characterId) : UserProfile;

public sealed record GetEventDataRequest(int eventId, string? eventName = null) : Request;

public sealed record GetEventDataResult : EventDetail;

/// <param name="autoJoin">Enters the player into the event and a group.</param>
/// <param name="eventDetail">Has the result describe the event too.</param>
public sealed record GetEventUserDataRequest(string? userId, string? eventName, int eventId, bool autoJoin = true, bool eventDetail = false)
    : Request;

public sealed record GetEventUserDataResult(EventDetail? eventDetail) : EventStanding;

public sealed record UpdateEventUserScoreRequest(string? userId, string? eventName, int eventId, int score) : Request;

public sealed record UpdateEventUserScoreResult : EventStanding;

public sealed record UpdateEventUserCharacterIdRequest(string? userId, string? eventName, int eventId, int characterId) : Request;

public sealed record UpdateEventUserCharacterIdResult : EventStanding;

public sealed record GrantEventUserRewardsRequest(string? userId, int eventId, string? eventName) : Request;

/// <param name="stage">The stage of the wheel at which the jackpot was won.</param>
public sealed record JackpotUser(int stage) : UserProfile;

public sealed record GetJackpotDataRequest(int eventId, string? userId) : Request;

public sealed record GetJackpotDataResult(JackpotUser? lastJackpotUser, string? lastJackpotTime);

public sealed record RecordJackpotRequest(string? userId, int eventId, int stage) : Request;
