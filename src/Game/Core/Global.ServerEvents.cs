namespace Harborbite.Core;

// The events that the message client has heard of.
public sealed partial class Global
{
    [NotYet]
    public static IReadOnlyList<ServerEvent> ServerEvents => [];

    /// <summary>An event that the message server runs.</summary>
    public sealed record ServerEvent(int ActType);
}
