using Harborbite.Core;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Clicks;

/// <summary>Measures, while somebody plays, for how long each button that a panel brings can be seen and hears no click yet.</summary>
public sealed class ArrivalWatch
{
    private const int FramesBetweenLooks = 3;

    /// <summary>For how long a button may be deaf, with the time between two looks.</summary>
    private const double DefaultTimeout = 0.55;

    /// <summary>A cook still clicks on his pans when the continue offer comes.</summary>
    private const double KitchenTimeout = 1.15;

    /// <summary>A click that meets locked input is kept for so long.</summary>
    private const double KeptSeconds = 1;

    /// <summary>What still moves has not come yet, and who sees it going does not aim at it.</summary>
    private const float Still = 3;

    private readonly GameDriver game;
    private readonly Dictionary<Button, Arrival> arrivals = [];
    private readonly App watched;
    private int frame;

    public ArrivalWatch(GameDriver game)
    {
        this.game = game;
        watched = game.App;
        game.FramePlayed += Look;
    }

    /// <summary>The buttons that were deaf for too long, by name, and for how many seconds.</summary>
    public Dictionary<string, double> Deaf { get; } = [];

    /// <summary>For how long a button may be deaf here.</summary>
    public static double MaxDeafSeconds => Scenes.Kind == SceneKind.Level ? KitchenTimeout : DefaultTimeout;

    private void Look()
    {
        // A scene that is being left answers nothing any more.
        if (Global.IsJumpingScene || watched != game.App)
        {
            arrivals.Clear();
            return;
        }
        frame++;
        if (frame % FramesBetweenLooks == 0)
            LookAround(Time.Unscaled);
    }

    private void LookAround(double now)
    {
        var inReach = Spot.ButtonsInReach()
            .Where(each => each.Button.Node.GetAbove<WinBase>() is { Stacking: not PanelStacking.Beside })
            .ToDictionary(each => each.Button, each => each.Middle);
        foreach (Button gone in arrivals.Keys.Where(button => !inReach.ContainsKey(button)).ToList())
            arrivals.Remove(gone);
        foreach ((Button button, Vector2 place) in inReach)
        {
            Arrival? arrival = arrivals.GetValueOrDefault(button);
            bool stillMoves = arrival is { IsHeard: false } && Vector2.Distance(arrival.Place, place) > Still;
            if (arrival is null || stillMoves)
            {
                arrival = new Arrival(place, now);
                arrivals[button] = arrival;
            }
            if (arrival.IsHeard)
                continue;
            if (!PointerDispatcher.AcceptsClickAt(place))
                arrival.DeafUntil = now;
            else if (Input.IsLocked)
                arrival.LockedUntil = now;
            else
                arrival.IsHeard = true;

            // Told also of one that is never heard.
            double seconds = Math.Max(arrival.DeafUntil, arrival.LockedUntil - KeptSeconds) - arrival.Since;
            if (seconds > MaxDeafSeconds)
                Deaf[Spot.NameOf(button.Node)] = seconds;
        }
    }

    private sealed record Arrival(Vector2 Place, double Since)
    {
        public double DeafUntil { get; set; } = Since;

        public double LockedUntil { get; set; } = Since;

        public bool IsHeard { get; set; }
    }
}
