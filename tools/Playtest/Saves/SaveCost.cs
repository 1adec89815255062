using System.Diagnostics;
using Harborbite.Playtest.Bench;
using Harborbite.Save;

namespace Harborbite.Playtest.Saves;

/// <summary>What it costs a frame to save a player who has finished the game: the whole of a frame that does nothing else.</summary>
public sealed class SaveCost : IMeasurement
{
    private const int Saves = 200;
    private const double LimitMilliseconds = 2;

    public string Name => "save";

    public IEnumerable<Figure> Measure()
    {
        using var folder = new SaveFolder();
        File.WriteAllBytes(folder.SavePath, FinishedPlayer.SaveFile());
        using var game = folder.Start();

        var costs = new List<double>();
        for (var i = 0; i < Saves; i++)
        {
            // A player's saves are seconds apart, so each finds the one before it on the disk.
            game.Frames();
            SpinWait.SpinUntil(() => !PlayerRuntimeData.IsSavePending);

            var start = Stopwatch.GetTimestamp();
            PlayerRuntimeData.PlayerGolds(10);
            PlayerRuntimeData.PlayerDiamons(1);
            PlayerRuntimeData.PlayerTickets(1);
            game.Frames();
            costs.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        costs.Sort();
        return
        [
            Figure.AtMost("a frame that saves", costs[Saves / 2], LimitMilliseconds, "ms"),
            Figure.AtMost("nine in ten such frames", costs[Saves * 9 / 10], LimitMilliseconds, "ms"),
        ];
    }
}
