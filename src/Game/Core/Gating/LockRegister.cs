namespace Harborbite.Core.Gating;

/// <summary>Who holds a lock, and for which reason.</summary>
public sealed class LockRegister
{
    /// <summary>The value says whether the lock was taken with an automatic reset.</summary>
    private readonly Dictionary<(TouchEventsType Reason, string Owner), bool> holders = [];

    public bool IsEmpty => holders.Count == 0;

    internal bool AllExpire => !holders.ContainsValue(false);

    /// <summary>A resting map keeps asking this, so it makes no garbage.</summary>
    public bool Holds(TouchEventsType reason)
    {
        foreach (var holder in holders.Keys)
        {
            if (holder.Reason == reason)
                return true;
        }
        return false;
    }

    public bool Holds(TouchEventsType reason, string owner) => holders.ContainsKey((reason, owner));

    public override string ToString() => string.Join(", ", holders.Keys.Select(holder => $"{holder.Reason}: {holder.Owner}"));

    internal void Set(TouchEventsType reason, string owner, bool held, bool expires = false)
    {
        if (held)
            holders[(reason, owner)] = expires;
        else
            holders.Remove((reason, owner));
    }

    internal void DropExpired()
    {
        foreach ((TouchEventsType, string) holder in holders.Where(holder => holder.Value).Select(holder => holder.Key).ToList())
            holders.Remove(holder);
    }

    internal void Clear(TouchEventsType reason)
    {
        foreach ((TouchEventsType, string) holder in holders.Keys.Where(holder => holder.Reason == reason).ToList())
            holders.Remove(holder);
    }

    internal void Clear() => holders.Clear();
}
