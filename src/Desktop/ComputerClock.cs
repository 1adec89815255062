using System.Runtime.InteropServices;

namespace Harborbite.Desktop;

/// <summary>
/// The computer's clocks. The one that nobody can set goes on while it sleeps, and the time zone is looked up again now and then: the
/// player may have travelled with the game open.
/// </summary>
internal sealed partial class ComputerClock : TimeProvider
{
    private const int NanosecondsPerSecond = 1_000_000_000;

    // The numbers by which Linux and macOS know the clock that counts sleep. That of Windows does so anyway.
    private const int LinuxSinceBoot = 7;
    private const int MacMonotonic = 4;

    private static readonly TimeSpan zoneLifetime = TimeSpan.FromMinutes(10);

    private long zoneRead;

    public override long TimestampFrequency => OperatingSystem.IsWindows() ? base.TimestampFrequency : NanosecondsPerSecond;

    public override TimeZoneInfo LocalTimeZone
    {
        get
        {
            if (GetElapsedTime(zoneRead) > zoneLifetime)
            {
                zoneRead = GetTimestamp();
                TimeZoneInfo.ClearCachedData();
            }
            return TimeZoneInfo.Local;
        }
    }

    public override long GetTimestamp()
    {
        if (OperatingSystem.IsWindows())
            return base.GetTimestamp();
        _ = clock_gettime(OperatingSystem.IsMacOS() ? MacMonotonic : LinuxSinceBoot, out UnixTime time);
        return time.Seconds * NanosecondsPerSecond + time.Nanoseconds;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out UnixTime time);

    private struct UnixTime
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
