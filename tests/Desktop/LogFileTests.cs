/*
 * Floods a log in a temporary folder and checks that what stays on the disk is bounded and recent
 * and has no immediate repeat.
 */
using Harborbite.Desktop;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Desktop;

public sealed class LogFileTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("harborbite-log-");

    public void Dispose() => TempFolder.Delete(folder.FullName);

    [Fact]
    public void The_log_stays_bounded_keeps_the_newest_lines_and_does_not_repeat_itself()
    {
        var log = new LogFile(folder.FullName);

        // Each line alone exceeds MaxBytes, yet the whole folder must stay within twice that.
        for (int i = 0; i < 200; i++)
            log.Write(LogLevel.Error, i + new string('x', LogFile.MaxBytes));
        log.Write(LogLevel.Error, "every frame");
        log.Write(LogLevel.Error, "every frame");
        log.Dispose();

        Assert.InRange(folder.GetFiles().Sum(file => file.Length), 1, 2 * LogFile.MaxBytes);
        Assert.Single(File.ReadLines(log.FilePath), line => line.EndsWith("Error: every frame"));
    }
}
