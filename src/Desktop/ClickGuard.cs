namespace Harborbite.Desktop;

/// <summary>An X server may report one click as two, a millisecond apart.</summary>
internal sealed class ClickGuard
{
    /// <summary>No hand is as quick as this, in nanoseconds.</summary>
    private const ulong QuickestClicks = 20_000_000;

    private ulong? last;

    /// <summary>Whether the press at this moment is a click of its own.</summary>
    public bool IsNew(ulong nanoseconds)
    {
        bool isNew = last is not { } before || nanoseconds - before >= QuickestClicks;
        last = nanoseconds;
        return isNew;
    }
}
