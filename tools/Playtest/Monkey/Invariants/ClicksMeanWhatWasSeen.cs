using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Level;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>
/// Whatever costs the player something, starts a level or gives one up was under his pointer long enough to be meant. What does so shows in
/// its effect, so every button is watched.
/// </summary>
public sealed class ClicksMeanWhatWasSeen : Watch
{
    private const double LongEnough = 0.48;
    private const double AnswerSeconds = 0.4;
    private const float SamePlace = 14;

    /// <summary>Some pay only when a button has sprung back, or a panel has gone.</summary>
    private const double LatestEffect = 0.5;

    /// <summary>When each panel that is open has opened, and when the player had last asked for something before that.</summary>
    private readonly Dictionary<WinBase, (double Opened, double Asked)> panels = [];

    private double wentBack = double.NegativeInfinity;
    private Press? last, before;
    private Click? click;

    private static bool IsLevelBeginning => Global.IsJumpingScene && SceneKinds.Of(Global.NextSceneName) == SceneKind.Level;

    private static List<WinBase> OpenPanels =>
        Scenes.FindAll<WinBase>().FindAll(panel => panel is { IsOpened: true, Stacking: not PanelStacking.Beside });

    protected override void Begin()
    {
        last = null;
        before = null;
        click = null;
        wentBack = double.NegativeInfinity;
        panels.Clear();
        OpenPanels.ForEach(panel => panels[panel] = (0, 0));
        PointerDispatcher.Clicking.Add(node => click = new Click(
            node, node.Path, last, before, Time.Unscaled, Holdings.Current, GameInstance.GetGameStatus(), IsLevelBeginning));
    }

    protected override void WatchInput()
    {
        if (Input.WentDown)
        {
            before = last;
            last = new Press(HitTest.PressedAt(Input.Pointer), Input.Pointer, Time.Unscaled);
        }
        if (Input.WasPressed(Key.Back))
            wentBack = Time.Unscaled;
    }

    protected override void WatchOutcome()
    {
        WatchPanels();
        if (click is not { } made)
            return;
        if (Time.Unscaled > made.Time + LatestEffect)
            click = null;
        else if (CostOf(made) is { } cost && WhyUnintended(made) is { } reason)
            Breach = $"A click on {made.Path} has {cost}, but {reason}.";
    }

    private static string? CostOf(Click made)
    {
        if (IsLevelBeginning && !made.WasLevelBeginning)
            return "started a level";
        if ((made.Status is EGameStatus.EGSWaitFinish or EGameStatus.EGSPaused) && GameInstance.GetGameStatus() == EGameStatus.EGSFinish)
            return "given a level up";
        Dictionary<string, int> now = Holdings.Current;
        foreach ((string kind, int before) in made.Held)
        {
            int cost = before - now.GetValueOrDefault(kind, before);
            if (cost > 0)
                return $"cost {cost} {kind}";
        }
        return null;
    }

    private string? WhyUnintended(Click made)
    {
        if (made.Press is not { } press)
            return null;
        if (made.Before is { } earlier && press.Time - earlier.Time < LongEnough && earlier.Met != made.Node
            && Vector2.Distance(press.Place, earlier.Place) < SamePlace)
            return $"it followed quickly on one that had met {earlier.Met?.Path ?? "nothing"}";

        if (made.Node.GetAbove<WinBase>() is not { } panel || !panels.TryGetValue(panel, out var seen))
            return null;
        bool openedByItself = seen.Opened - seen.Asked > AnswerSeconds;

        // A panel that the click has closed may have opened again by the time at which its boosters are spent.
        bool hadJustOpened = press.Time - seen.Opened is >= 0 and < LongEnough;
        return openedByItself && hadJustOpened ? $"{panel.Node.Name} had just opened by itself" : null;
    }

    private void WatchPanels()
    {
        List<WinBase> open = OpenPanels;
        foreach (WinBase panel in panels.Keys.Except(open).ToList())
            panels.Remove(panel);
        foreach (WinBase panel in open)
            panels.TryAdd(panel, (Time.Unscaled, Math.Max(wentBack, click?.Time ?? double.NegativeInfinity)));
    }

    private sealed record Press(Node? Met, Vector2 Place, double Time);

    /// <param name="Before">The press before that of this click.</param>
    private sealed record Click(
        Node Node, string Path, Press? Press, Press? Before, double Time,
        Dictionary<string, int> Held, EGameStatus Status, bool WasLevelBeginning);
}
