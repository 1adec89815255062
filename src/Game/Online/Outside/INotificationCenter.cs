namespace Harborbite.Online.Outside;

/// <summary>The computer's notices, which call a player back to a game that is away.</summary>
public interface INotificationCenter
{
    void Schedule(Reminder reminder);

    /// <summary>Forgets everything that was scheduled, and answers what has fallen due.</summary>
    IReadOnlyList<Reminder> Clear();
}

/// <param name="Due">By the computer's clock.</param>
/// <param name="Repeats">Whether it comes again every day.</param>
/// <param name="IsInvitation">Whether it only calls the player back, and tells nothing to a player who is back already.</param>
public sealed record Reminder(string Body, DateTime Due, bool Repeats = false, bool IsInvitation = false);
