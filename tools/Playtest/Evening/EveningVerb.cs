using System.Diagnostics;
using Harborbite.Desktop;
using Harborbite.Playtest.Bench;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Evening;

/// <summary>
/// Goes to every place in the real window, and then again and again. Elsewhere the driver has no window, and so none of the textures that a
/// graphics card keeps, or OpenGL in the process's own memory where there is no card.
/// </summary>
public sealed class EveningVerb : IVerb
{
    private const double MaxMegabytes = 450;
    private const double MaxMegabytesInKitchens = 400;

    /// <summary>Which guests come, and how far the collector has got, differs from round to round.</summary>
    private const double ChanceMegabytes = 10;

    /// <summary>By then every kitchen has been read once, and OpenGL has compiled what it draws with: that stays.</summary>
    private const int WarmRound = 2;

    /// <summary>A frame that took longer than this is not made up for.</summary>
    private const double MaxFrameSeconds = 0.1;

    private static double Megabytes => Environment.WorkingSet / (double)(1 << 20);

    public string Name => "evening";

    public string Usage => "[--rounds N] [--only NAME]";

    public string Summary => "Visits every place in the real window, on a display with a window manager; fails on memory that grows.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int rounds = arguments.Number<int>("--rounds", fallback: WarmRound + 1);
        using var window = new GameWindow();
        using var game = new GameDriver();
        var host = new GameHost(game.App, window);
        long lastFrame = Stopwatch.GetTimestamp();
        using var clock = new FrameClock(game, PlayFrame) { KeepsPace = true };
        window.Show();
        window.ToggleFullScreen();
        game.WaitForTitle();

        var readings = new List<Reading>();
        IReadOnlyList<Stop> stops = arguments.Only(new Tour(game).Stops(), stop => stop.Name);
        for (int round = 1; round <= rounds; round++)
        {
            foreach (Stop stop in stops)
            {
                double change = clock.MeasureWorst(stop.Arrive, double.MaxValue).Value;
                double onArrival = Megabytes;
                double stay = clock.MeasureWorst(stop.Stay, double.MaxValue).Value;
                readings.Add(new Reading(stop, round, Math.Max(onArrival, Megabytes)));
                output.WriteLine(
                    $"{round} {stop.Name,-14} {readings[^1].Megabytes,4:0} MB; slowest frame {change,4:0} ms coming, {stay,4:0} ms there");
                output.Flush();
            }
        }

        Figure[] figures = [.. Judge(readings, rounds)];
        return new Verdict(
            Array.TrueForAll(figures, figure => figure.Held), string.Join("; ", figures.Select(figure => $"{figure} ({figure.Limit})")));

        // At the pace of the clock on the wall, as the window's own loop does.
        void PlayFrame()
        {
            double seconds = Math.Clamp(Stopwatch.GetElapsedTime(lastFrame).TotalSeconds, GameDriver.FrameSeconds, MaxFrameSeconds);
            lastFrame = Stopwatch.GetTimestamp();
            host.PlayFrame(seconds);
        }
    }

    private static IEnumerable<Figure> Judge(List<Reading> readings, int rounds)
    {
        yield return Figure.AtMost("most memory", readings.Max(reading => reading.Megabytes), MaxMegabytes, "MB");
        List<Reading> kitchens = readings.FindAll(reading => Tour.IsKitchen(reading.Stop));
        if (kitchens.Count > 0)
            yield return Figure.AtMost("in kitchens", kitchens.Max(reading => reading.Megabytes), MaxMegabytesInKitchens, "MB");
        if (rounds > WarmRound)
            yield return Figure.AtMost("growth after the second round", MeanOf(rounds) - MeanOf(WarmRound), ChanceMegabytes, "MB");

        double MeanOf(int round) => readings.Where(reading => reading.Round == round).Average(reading => reading.Megabytes);
    }

    private sealed record Reading(Stop Stop, int Round, double Megabytes);
}
