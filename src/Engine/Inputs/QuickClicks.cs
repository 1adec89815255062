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
    private const float MaxDistance = 40;

    /// <summary>All that the first of the quick clicks can have been for: it may have missed a little.</summary>
    private List<Remembered<Node>> firstTargets = [];

    /// <summary>The first of them chose something, such as a level on a map, and did not just go on.</summary>
    private bool hasChosen;

    /// <summary>Whether anything has answered the quick clicks.</summary>
    private bool isAnswered;
    private double lastClickedAt = double.NegativeInfinity;
    private Vector2 lastPosition;

    public double TouchedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Takes note of a press that begins, and answers what it is meant for: the object that it meets, or nothing.</summary>
    public Node? AddPress(Vector2 position, Node? hit)
    {
        TouchedAt = Time.Unscaled;
        Node? accepted = Accepts(position, hit) ? hit : null;
        if (IsRepeat(position))
        {
            // Those after an answer elsewhere have no aim to go on for.
            if (firstTargets.Count > 0)
            {
                lastPosition = position;
                lastClickedAt = Time.Unscaled;
            }
        }
        else if (accepted is not null && CanAnswer(accepted))
        {
            BeginSeries(position, HitTest.PressedAround(position, MaxDistance));
            hasChosen = TakesClicks(accepted) && !FillsScreen(accepted) && !LeadsOn(accepted);
        }
        return accepted;
    }

    /// <summary>
    /// Ends a press. If nothing has answered so far, as when a menu slid over the button, the next press counts as the first one again.
    /// </summary>
    public void EndPress(bool isClick)
    {
        isAnswered |= isClick;
        if (!isAnswered)
            lastClickedAt = double.NegativeInfinity;
    }

    /// <summary>A press had its answer elsewhere. Those that follow soon after were for that too, and later ones are not.</summary>
    public void IgnoreRepeatsAt(Vector2 position)
    {
        BeginSeries(position, []);
        isAnswered = true;
    }

    /// <summary>Whether a press that began now would be meant for what it meets there.</summary>
    public bool Accepts(Vector2 position, Node? hit)
    {
        // What answers the press and not the click, as all of a kitchen does, is quick on purpose.
        if (!TakesClicks(hit))
            return true;
        if (!IsSeen(hit))
            return false;
        if (!IsRepeat(position))
            return true;
        return firstTargets.Exists(target => target.Target == hit) || FillsScreen(hit) || (LeadsOn(hit) && !hasChosen);
    }

    private static bool TakesClicks([NotNullWhen(true)] Node? hit) =>
        hit is not null && HitTest.FindRunning<IClickHandler>(hit) is not null;

    /// <summary>The dim layer of a panel that comes or goes takes clicks and does nothing, as does the kitchen of a lost level.</summary>
    private static bool CanAnswer(Node hit) => HitTest.FindPressHandler(hit)?.Interactable != false;

    private static bool IsSeen(Node hit) =>
        HitTest.FindNearest<IComesUp>(hit) is not { } surface || HitTest.FindRunning<IComesUp>(surface)!.AcceptsClicksFrom <= Time.Shown;

    /// <summary>What fills the screen is clicked anywhere, to go on. The dim layer beside a panel closes that instead.</summary>
    private static bool FillsScreen(Node hit)
    {
        Vector2 size = hit.WorldRect.Transform(hit.View.WorldToScreen).Size;
        return size.X >= View.ScreenSize.X && size.Y >= View.ScreenSize.Y
            && (HitTest.FindRunning<IClickHandler>(hit)!.IncludesChildren || LeadsOn(hit));
    }

    private static bool LeadsOn(Node hit) => hit.Components.Any(static part => part is IClickHandler { LeadsOn: true });

    private void BeginSeries(Vector2 position, IEnumerable<Node> around)
    {
        lastPosition = position;
        lastClickedAt = Time.Unscaled;
        hasChosen = false;
        isAnswered = false;
        firstTargets = [.. around.Select(static node => new Remembered<Node>(node))];
    }

    private bool IsRepeat(Vector2 position) =>
        Time.Unscaled - lastClickedAt < RestSeconds && Vector2.Distance(position, lastPosition) < MaxDistance;
}
