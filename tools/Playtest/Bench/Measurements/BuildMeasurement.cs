using System.Diagnostics;
using Harborbite.Content;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>
/// The memory that a first build takes for the content. To make all of that takes minutes, so the compiler finds what an earlier run made,
/// but for the largest: the long pieces of music, twice as many as it plays at once.
/// </summary>
public sealed class BuildMeasurement : IMeasurement
{
    private const int PiecesToMake = 12;
    private const double Gigabyte = 1e9;

    /// <summary>All of it takes 0.3 GB more. So it stays below 2, and a computer that has 4 can build the game.</summary>
    private const double LimitGigabytes = 1.7;

    private static readonly TimeSpan lookEvery = TimeSpan.FromMilliseconds(100);

    public string Name => "build";

    public IEnumerable<Figure> Measure()
    {
        DirectoryInfo output = Directory.CreateTempSubdirectory("harborbite-bench-");
        try
        {
            string cache = output.CreateSubdirectory("cache").FullName;
            var made = new DirectoryInfo(ProjectFolder.Find("artifacts", "content", "cache"));
            foreach (FileInfo result in made.EnumerateFiles().OrderByDescending(result => result.Length).Skip(PiecesToMake))
                result.CopyTo(Path.Combine(cache, result.Name));

            using Process compiler = OwnProcess.Start(typeof(ContentCompiler).Assembly, ProjectFolder.Path, output.FullName);
            long peak = Watchdog.WaitForOthers(() => MeasurePeak(compiler));
            return compiler.ExitCode == 0
                ? [Figure.AtMost("memory for the content", peak / Gigabyte, LimitGigabytes, "GB")]
                : throw new InvalidOperationException("The content could not be compiled.");
        }
        finally
        {
            output.Delete(recursive: true);
        }
    }

    private static long MeasurePeak(Process process)
    {
        long peak = 0;
        while (!process.WaitForExit(lookEvery))
        {
            try
            {
                process.Refresh();
                peak = Math.Max(peak, process.WorkingSet64);
            }
            catch (InvalidOperationException) when (process.HasExited)
            {
                // It has ended since it was waited for.
            }
        }
        return peak;
    }
}
