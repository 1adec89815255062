/*
 * Checks that ClickGuard, given times in nanoseconds, drops a click that follows an accepted one
 * by a millisecond.
 */
using Harborbite.Desktop;

namespace Harborbite.Tests.Desktop;

public sealed class ClickGuardTests
{
    [Fact]
    public void A_click_that_is_reported_twice_counts_once()
    {
        var guard = new ClickGuard();
        ulong[] milliseconds = [5, 6, 120, 121, 160];
        Assert.Equal([true, false, true, false, true], milliseconds.Select(time => guard.TryAccept(time * 1_000_000)));
    }
}
