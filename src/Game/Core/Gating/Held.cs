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
    private readonly List<Remembered<Component>> holders = [];

    public bool IsHeld
    {
        get
        {
            // Dropped for good: a panel that closed and opens again does not hold again.
            holders.RemoveAll(static holder => IsGone(holder.Target));
            return holders.Count > 0;
        }
    }

    public void Hold(Component holder)
    {
        if (!holders.Exists(each => each.Target == holder))
            holders.Add(new(holder));
    }

    public void Release(Component holder) => holders.RemoveAll(each => each.Target == holder);

    public void Set(Component holder, bool held)
    {
        if (held)
            Hold(holder);
        else
            Release(holder);
    }

    internal static bool IsGone(Component? holder) => !holder.IsAlive() || holder is IHolder { CanHold: false };
}
