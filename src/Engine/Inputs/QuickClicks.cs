using System.Diagnostics.CodeAnalysis;
using Harborbite.Engine.Drawing;

namespace Harborbite.Engine.Inputs;

/// <summary>
/// Tells the clicks that were meant for what they meet from those of a hand that has not stopped yet. What comes up by itself hears a click
/// only once it can have been seen, and quick clicks on one place are for what lay there when the first of them met something. Those that
/// met nothing do not count: whoever comes a little early is heard as soon as his button is there.
/// </summary>
internal sealed class QuickClicks
{
    /// <summary>After so long without a click, the next one is a decision of its own.</summary>
    private const double RestSeconds = 0.5;

    /// <summary>How far apart clicks on one place can be, in the screen's units: no finger comes down on the same point twice.</summary>
    private const float PlaceSize = 40;

    /// <summary>All that the first of the quick clicks can have been for: it may have missed a little.</summary>
    private List<Remembered<Node>> aims = [];

    /// <summary>The first of them chose something, such as a level on a map, and did not just go on.</summary>
    private bool hasChosen;
    private double lastClickedAt = double.NegativeInfinity;
    private Vector2 place;

    public double TouchedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Takes note of a press that begins, and answers what it is meant for: the object that it meets, or nothing.</summary>
    public Node? AddPress(Vector2 at, Node? met)
    {
        TouchedAt = Time.Unscaled;
        Node? meant = IsMeantFor(at, met) ? met : null;
        if (IsRepeat(at))
        {
            // Those after an answer elsewhere have no aim to go on for.
            if (aims.Count > 0)
            {
                place = at;
                lastClickedAt = Time.Unscaled;
            }
        }
        else if (meant is not null && CanAnswer(meant))
        {
            BeginSeries(at, HitTest.PressedAround(at, PlaceSize));
            hasChosen = TakesClicks(meant) && !FillsScreen(meant) && !LeadsOn(meant);
        }
        return meant;
    }

    /// <summary>A press had its answer elsewhere. Those that follow soon after were for that too, and later ones are not.</summary>
    public void IgnoreRepeatsAt(Vector2 at) => BeginSeries(at, []);

    /// <summary>Whether a press that began now would be meant for what it meets there.</summary>
    public bool IsMeantFor(Vector2 at, Node? met)
    {
        // What answers the press and not the click, as all of a kitchen does, is quick on purpose.
        if (!TakesClicks(met))
            return true;
        if (!IsSeen(met))
            return false;
        if (!IsRepeat(at))
            return true;
        return aims.Exists(aim => aim.Thing == met) || FillsScreen(met) || (LeadsOn(met) && !hasChosen);
    }

    private static bool TakesClicks([NotNullWhen(true)] Node? met) => met is not null && HitTest.FindRunning<IClickHandler>(met) is not null;

    /// <summary>The dim layer of a panel that comes or goes takes clicks and does nothing, as does the kitchen of a lost level.</summary>
    private static bool CanAnswer(Node met) => HitTest.FindPressHandler(met)?.Interactable != false;

    private static bool IsSeen(Node met) =>
        HitTest.FindNearest<IComesUp>(met) is not { } surface || HitTest.FindRunning<IComesUp>(surface)!.HearsFrom <= Time.Shown;

    /// <summary>What fills the screen is clicked anywhere, to go on. The dim layer beside a panel closes that instead.</summary>
    private static bool FillsScreen(Node met)
    {
        Vector2 size = met.WorldRect.Transform(met.View.WorldToScreen).Size;
        return size.X >= View.ScreenSize.X && size.Y >= View.ScreenSize.Y
            && (HitTest.FindRunning<IClickHandler>(met)!.IncludesChildren || LeadsOn(met));
    }

    private static bool LeadsOn(Node met) => met.Components.Any(static part => part is IClickHandler { LeadsOn: true });

    private void BeginSeries(Vector2 at, IEnumerable<Node> around)
    {
        place = at;
        lastClickedAt = Time.Unscaled;
        hasChosen = false;
        aims = [.. around.Select(static node => new Remembered<Node>(node))];
    }

    private bool IsRepeat(Vector2 at) => Time.Unscaled - lastClickedAt < RestSeconds && Vector2.Distance(at, place) < PlaceSize;
}
