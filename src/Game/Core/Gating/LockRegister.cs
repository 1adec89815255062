namespace Harborbite.Core.Gating;

/// <summary>Who holds a lock, and for which reason.</summary>
public sealed class LockRegister
{
    /// <summary>The value says whether the lock was taken with an automatic reset.</summary>
    private readonly Dictionary<(TouchEventsType Reason, Component Owner), bool> holders = [];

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

    /// <summary>Whether an owner of this kind holds a lock for the reason.</summary>
    public bool Holds<T>(TouchEventsType reason) where T : Component
    {
        foreach (var holder in holders.Keys)
        {
            if (holder.Reason == reason && holder.Owner is T)
                return true;
        }
        return false;
    }

    public override string ToString() =>
        string.Join(", ", holders.Keys.Select(holder => $"{holder.Reason}: {holder.Owner.GetType().Name}"));

    internal void Set(TouchEventsType reason, Component owner, bool held, bool expires = false)
    {
        if (held)
            holders[(reason, owner)] = expires;
        else
            holders.Remove((reason, owner));
    }

    internal void DropExpired() => Drop(holder => holder.Value);

    /// <summary>Ends the locks of owners that have closed or are gone, and answers whether there were any.</summary>
    internal bool DropGone()
    {
        // Asked in every frame, so it makes no garbage while all are there.
        foreach (var holder in holders.Keys)
        {
            if (Held.IsGone(holder.Owner))
            {
                Drop(other => Held.IsGone(other.Key.Owner));
                return true;
            }
        }
        return false;
    }

    internal void Clear(TouchEventsType reason) => Drop(holder => holder.Key.Reason == reason);

    internal void Clear() => holders.Clear();

    private void Drop(Func<KeyValuePair<(TouchEventsType Reason, Component Owner), bool>, bool> isOver)
    {
        foreach (var holder in holders.Where(isOver).ToList())
            holders.Remove(holder.Key);
    }
}
