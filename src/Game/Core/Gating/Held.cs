namespace Harborbite.Core.Gating;

/// <summary>An object whose holds can end while it lives on, as a panel's do when it closes.</summary>
public interface IHolder
{
    bool CanHold { get; }
}

/// <summary>
/// A state of the whole game that lasts while somebody holds it. A hold belongs to an object and ends with it, however that goes, so no
/// state can outlive its reason.
/// </summary>
public sealed class Held
{
    private readonly List<Component> holders = [];

    public bool IsHeld
    {
        get
        {
            holders.RemoveAll(IsGone);
            return holders.Count > 0;
        }
    }

    public void Hold(Component holder)
    {
        // Nobody may ever ask, and a holder that has gone would keep its whole scene in memory.
        holders.RemoveAll(IsGone);
        if (!holders.Contains(holder))
            holders.Add(holder);
    }

    public void Release(Component holder) => holders.Remove(holder);

    public void Set(Component holder, bool held)
    {
        if (held)
            Hold(holder);
        else
            Release(holder);
    }

    internal static bool IsGone(Component holder) => !holder.IsAlive() || holder is IHolder { CanHold: false };
}
