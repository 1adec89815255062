namespace Harborbite.Online.Outside;

/// <summary>The argument of the backend's functions for hearts.</summary>
public sealed record HeartScript
{
    public IReadOnlyList<string>? recipientIds { get; init; }

    public IReadOnlyList<string>? senderIds { get; init; }

    public bool GeneratePlayStreamEvent { get; init; }
}
