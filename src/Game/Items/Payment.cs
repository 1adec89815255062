namespace Harborbite.Items;

/// <summary>
/// Rewards that the player has been given: they are paid as this is made, unless <see cref="Earlier"/>. They are under way, and the
/// counters leave them out, until their icons land or nothing holds them any more. So a show that is cut off cannot leave a counter
/// behind.
/// </summary>
public sealed class Payment
{
    /// <summary>By how much each balance has really risen, until that is counted.</summary>
    private readonly Dictionary<int, int> uncounted = [];

    private Func<bool>? isHeld;

    internal Payment(IEnumerable<Reward> rewards, PayTerms terms)
        : this(rewards)
    {
        foreach (Reward reward in Rewards)
            uncounted[reward.Item] = uncounted.GetValueOrDefault(reward.Item) + Math.Max(0, Wallet.Credit(reward, terms));
    }

    private Payment(IEnumerable<Reward> rewards) => Rewards = [.. rewards];

    public IReadOnlyList<Reward> Rewards { get; }

    internal bool IsHeld => uncounted.Count > 0 && isHeld?.Invoke() == true;

    /// <summary>What was paid before the game was closed. The counters have it, and it is only shown.</summary>
    public static Payment Earlier(IEnumerable<Reward> rewards) => new(rewards);

    public int CountOf(int item) => Rewards.Where(reward => reward.Item == item).Sum(reward => reward.Count);

    /// <summary>Whether the item's counter still waits for this payment.</summary>
    public bool IsUnderWay(int item) => uncounted.ContainsKey(item) && IsHeld;

    /// <summary>
    /// Keeps the counters waiting for a show that comes later. Whoever asks last holds the payment; ask in the frame that paid.
    /// </summary>
    public Payment HoldWhile(Func<bool> condition)
    {
        isHeld = condition;
        return this;
    }

    /// <summary>Lets the item's counter count.</summary>
    public void Land(int item)
    {
        if (uncounted.Remove(item))
            Wallet.Changed.Raise(item);
    }

    public void LandAll()
    {
        foreach (int item in uncounted.Keys.ToList())
            Land(item);
    }

    internal int Withheld(int item) => IsUnderWay(item) ? uncounted[item] : 0;
}
