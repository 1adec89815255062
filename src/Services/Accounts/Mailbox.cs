using Harborbite.Core;
using Harborbite.Save;
using Harborbite.Services.Players;

namespace Harborbite.Services.Accounts;

/// <summary>
/// The hearts that an account's friends have sent, and those that they ask for. Each day brings some of both; a heart that the player has
/// asked for comes after a few minutes. A sent heart waits for the player, but a friend asks only for that day.
/// </summary>
public sealed class Mailbox
{
    private const int MaxHeartsPerDay = 3;
    private const int MaxRequestsPerDay = 2;
    private const int MaxDays = 16;

    private static readonly TimeSpan timeToAnswer = TimeSpan.FromMinutes(10);

    /// <summary>The friends' ids.</summary>
    public List<string> Hearts { get; init; } = [];

    /// <inheritdoc cref="Hearts"/>
    public List<string> Requests { get; init; } = [];

    /// <summary>When the hearts arrive that the player has asked for.</summary>
    public Dictionary<string, DateTime> Asked { get; init; } = [];

    /// <summary>The last day whose letters have come.</summary>
    public DateTime Day { get; set; }

    /// <summary>The latest days whose letters have come, in that order: however the clock is turned, none comes twice.</summary>
    public List<DateTime> Days { get; init; } = [];

    public void Ask(IEnumerable<string> friends)
    {
        foreach (string friend in friends)
            Asked[friend] = Time.UtcNow + timeToAnswer;
    }

    /// <summary>Brings what has arrived by now, and answers whether anything has.</summary>
    public bool CatchUp(Account account)
    {
        bool hasHearts = DeliverAsked();
        bool hasLetters = DeliverToday(account);
        return hasHearts || hasLetters;
    }

    private bool DeliverAsked()
    {
        bool hasNews = false;
        foreach (string friend in Asked.Keys.ToList())
        {
            // A clock that ran ahead when the player asked keeps nobody waiting longer.
            if (Asked[friend] > Time.UtcNow + timeToAnswer)
                Asked[friend] = Time.UtcNow + timeToAnswer;
        }
        foreach ((string friend, DateTime arrival) in Asked.ToList())
        {
            if (arrival > Time.UtcNow)
                continue;
            Asked.Remove(friend);
            Add(Hearts, [friend]);
            hasNews = true;
        }
        return hasNews;
    }

    private bool DeliverToday(Account account)
    {
        DateTime today = PlayerDay.Today;
        bool isNewDay = today > Day || Day != SaveDates.NotFarAhead(Day, today);
        if (!isNewDay || Days.Contains(today))
            return false;
        Day = today;
        Days.Add(today);
        Days.RemoveRange(0, Math.Max(0, Days.Count - MaxDays));
        Random chance = Cast.RandomFor(account.Id, $"{today:yyyy-MM-dd}");
        string[] friends = [.. Cast.Of(account.Id).Friends.Select(friend => friend.Id)];
        chance.Shuffle(friends);
        int hearts = chance.Next(1, MaxHeartsPerDay + 1);
        Requests.Clear();
        Add(Hearts, friends[..hearts]);
        int requests = chance.Next(MaxRequestsPerDay + 1);
        Add(Requests, friends[hearts..(hearts + requests)]);
        return true;
    }

    private static void Add(List<string> letters, IEnumerable<string> friends) => letters.AddRange(friends.Except(letters).ToList());
}
