using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>
/// On a screen at rest, the back key and clicks are answered. One may come at a bad moment, but not all of them for some seconds.
/// </summary>
public sealed class PlayerIsAnswered : IInvariant
{
    private const double LongestSeconds = 6;

    private readonly Wait backKey = new("The back key");
    private readonly Wait clicks = new("No click");
    private App? watched;
    private bool wasLocked;
    private (string Scene, int Panels)? beforeKey;

    public string? Breach(GameDriver game)
    {
        if (watched != game.App)
        {
            watched = game.App;
            watched.EveryFrame(FramePhase.Input, NoteInput);
            watched.EveryFrame(FramePhase.End, NoteAnswer);
        }
        return backKey.Breach ?? clicks.Breach;
    }

    private static (string Scene, int Panels) Look() =>
        (Global.IsJumpingScene ? "" : Scenes.Active.Name, Scenes.FindAll<WinBase>().Count(panel => panel.IsOpened));

    private void NoteInput()
    {
        beforeKey = Input.WasPressed(Key.Back) && ScreenAtRest.IsIt ? Look() : null;
        if (Input.WentDown && HitTest.PressedAt(Input.Pointer) is not null && ScreenAtRest.IsIt)
            clicks.Note(isAnswered: !wasLocked);
    }

    private void NoteAnswer()
    {
        wasLocked = Input.IsLocked;
        if (beforeKey is { } before)
            backKey.Note(isAnswered: Look() != before);
    }

    private sealed class Wait(string who)
    {
        /// <summary>On the clock that stands still while the game is minimised.</summary>
        private double? since;

        public string? Breach { get; private set; }

        public void Note(bool isAnswered)
        {
            since = isAnswered ? null : since ?? Time.Now;
            if (Time.Now - since >= LongestSeconds)
                Breach = $"{who} has had an answer for {LongestSeconds} s, on a screen at rest.";
        }
    }
}
