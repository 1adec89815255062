namespace Harborbite.Desktop;

/// <summary>An X server may report one click as two, a millisecond apart.</summary>
internal sealed class ClickGuard
{
    /// <summary>No hand is as quick as this, in nanoseconds.</summary>
    private const ulong MinPause = 20_000_000;

    private ulong? last;

    /// <summary>Whether the press at this moment is a click of its own.</summary>
    public bool TryAccept(ulong nanoseconds)
    {
        bool isNew = last is null || nanoseconds - last >= MinPause;
        last = nanoseconds;
        return isNew;
    }
}
