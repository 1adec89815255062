using Harborbite.Core.Language;
using Harborbite.Engine.Text;
using Harborbite.Online.Account;

namespace Harborbite.Online.HarborbiteApi;

// Profiles, friends and boards. In all records a member's name is its JSON key, and what a reply lacks stays 0 or null.

/// <summary>What others see of a player.</summary>
public record UserProfile
{
    public string? userId { get; init; }

    /// <summary>One line, and cut if it is longer than any name may be.</summary>
    public string? displayName
    {
        get;
        init
        {
            string? line = value is null ? null : string.Concat(value.Where(sign => !char.IsControl(sign)));
            field = line?.CutToUnits(TmFacebookPlayFabManager.PfDisplayNameMaxLength);
        }
    }

    /// <summary>An https address, or the number of a built-in picture.</summary>
    public string? avatarUrl { get; init; }

    public int avatarFrame { get; init; }
    public string? countryCode { get; init; }

    /// <summary>The name, or what a player without one is called.</summary>
    public string NameToShow() =>
        string.IsNullOrWhiteSpace(displayName) ? LanguageManager.Instance.GetText(TextIds.HarborChef) : displayName;

    /// <summary>This player in another record, such as a place on a board.</summary>
    public T As<T>(T record)
        where T : UserProfile => record with
        {
            userId = userId,
            displayName = displayName,
            avatarUrl = avatarUrl,
            avatarFrame = avatarFrame,
            countryCode = countryCode,
        };
}

/// <param name="level">The furthest level: city × 4096 + its place in the city, from 1, × 16 + its stars.</param>
public sealed record Friend(int level, int stars) : UserProfile;

/// <param name="level">Packed as a <see cref="Friend"/>'s is.</param>
public sealed record LeaderboardUser(int position, int level, int stars) : UserProfile;

public sealed record GetUserProfileRequest(string? userId) : Request;

public sealed record GetUserProfileResult(UserProfile? userProfile);

public sealed record GetFriendsRequest(string? userId) : Request;

public sealed record GetFriendsResult(List<Friend>? friends);

public sealed record GetLeaderboardRequest(string? name) : Request;

public sealed record GetLeaderboardResult(List<LeaderboardUser>? leaderboard);

public sealed record UpdateUserAvatarFrameRequest(string? userId, int avatarFrame) : Request;

public sealed record GetServerTimeRequest(string? userId);

public sealed record GetServerTimeResult(string? serverTime);

public sealed record CommitErrorRequest(string? UserId, string? ClientErrorId, int ServerErrorId, string? Msg) : Request;

public sealed record CommitErrorResult(int HttpCode, string? ErrorMessage, int ErrorCode) : ResultError(HttpCode, ErrorMessage, ErrorCode);
