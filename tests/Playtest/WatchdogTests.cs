using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Playtest;

public sealed class WatchdogTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_step_that_never_returns_is_told_with_its_place(bool waits)
    {
        var told = new TaskCompletionSource<string>();
        var stuck = new Thread(() => Watchdog.Guard(() => waits ? Wait() : Spin(), TimeSpan.FromSeconds(1), (message, isLast) =>
        {
            if (isLast)
                told.SetResult(message);
        }));
        stuck.IsBackground = true;
        stuck.Start();
        Assert.Contains("WatchdogTests.cs", await told.Task.WaitAsync(TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public void A_run_that_plays_for_ever_fails_and_tells_where_it_is()
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => { } });
        game.BeginChapter("The first day", hours: 0.001);
        PlayFailure failure = Assert.Throws<PlayFailure>(() => game.Seconds(5));
        Assert.Matches("^The first day: .*WatchdogTests.cs", failure.Reason);
    }

    private static bool Spin()
    {
        ulong turns = 0;
        while (turns < ulong.MaxValue)
            turns++;
        return true;
    }

    private static bool Wait()
    {
        using var never = new ManualResetEvent(false);
        return never.WaitOne();
    }
}
