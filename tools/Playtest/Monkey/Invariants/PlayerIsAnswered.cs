using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>
/// On a screen at rest, the back key and clicks are answered. One may come at a bad moment, but not all of them for some seconds.
/// </summary>
public sealed class PlayerIsAnswered : Watch
{
    /// <summary>Six seconds. Frames do not count the time for which the game was minimised.</summary>
    private const long MaxFrames = 360;

    private readonly Wait backKey = new("No press of the back key");
    private readonly Wait clicks = new("No click");
    private bool wasLocked;
    private (string Scene, int Panels)? beforeKey;

    private static (string Scene, int Panels) Look() =>
        (Global.IsJumpingScene ? "" : Scenes.Active.Name, Scenes.FindAll<WinBase>().Count(panel => panel.IsOpened));

    protected override void Begin() => BeginAnew();

    protected override void WatchInput()
    {
        beforeKey = Input.WasPressed(Key.Back) && ScreenAtRest.IsAtRest ? Look() : null;
        if (Input.WentDown && HitTest.PressedAt(Input.Pointer) is not null && (!wasLocked || ScreenAtRest.IsAtRest))
            clicks.Note(isAnswered: !wasLocked);
    }

    protected override void WatchOutcome()
    {
        wasLocked = Input.IsLocked;
        if (beforeKey is { } before)
            backKey.Note(isAnswered: Look() != before);
        if (Global.IsJumpingScene)
            BeginAnew();
        Breach ??= backKey.Breach ?? clicks.Breach;
    }

    /// <summary>What one screen has not answered says nothing of the next.</summary>
    private void BeginAnew()
    {
        backKey.Note(isAnswered: true);
        clicks.Note(isAnswered: true);
    }

    private sealed class Wait(string who)
    {
        private long? since;
        private long last;

        public string? Breach { get; private set; }

        public void Note(bool isAnswered)
        {
            // Two bad moments that lie far apart say nothing of the time between them.
            if (isAnswered || Time.Frame - last > MaxFrames)
                since = null;
            last = Time.Frame;
            if (isAnswered)
                return;
            since ??= Time.Frame;
            if (Time.Frame - since >= MaxFrames)
                Breach = $"{who} has had an answer for {MaxFrames} frames, on a screen at rest.";
        }
    }
}
