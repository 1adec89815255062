namespace Harborbite.Online.Outside;

/// <summary>What a login at the social network gives.</summary>
public sealed record SocialToken(string Text, string UserId)
{
    /// <summary>Leaves out the text, which is a secret.</summary>
    public override string ToString() => $"Token of {UserId}";
}

/// <summary>The social network's errors that the game knows.</summary>
public static class SocialError
{
    public static ServiceError Cancelled { get; } = new(499, "Login cancelled by Player");
}

/// <summary>The social network through which a player can sign in and invite friends.</summary>
public interface ISocial
{
    bool IsInitialized { get; }

    /// <summary>Null while nobody is logged in.</summary>
    SocialToken? CurrentToken { get; }

    void Initialize(Action done);

    /// <summary>Reports that the game has been started.</summary>
    void ActivateApp();

    void LogIn(IReadOnlyList<string> permissions, Action<ServiceReply<SocialToken>> done);

    void LogOut();

    /// <summary>Answers a query such as "me?fields=name" with JSON.</summary>
    void GetGraph(string query, Action<ServiceReply<string>> done);

    void ShareLink(string address, string title, string description, Action<ServiceReply<Done>> done);
}
