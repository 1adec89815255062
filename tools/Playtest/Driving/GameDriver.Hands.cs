using Harborbite.Engine.Inputs;

namespace Harborbite.Playtest.Driving;

// What a player does. All goes through the same input and hit test as the mouse, so a covered or locked button does not answer.
public sealed partial class GameDriver
{
    /// <summary>Clicks where the object is shown. It has to be shown; whether it answers is up to the game.</summary>
    public void Tap(string path) => Tap(Find(path));

    public void Tap(Node node) => Click(Aim.At(node), node.Path);

    /// <summary>Clicks on a point of the screen, which is 1920 x 1080 from the lower left.</summary>
    public void TapAt(Vector2 point) => Click(point, Aim.Hit(point)?.Path ?? "nothing");

    /// <summary>Waits until the object is shown, uncovered and not locked, then clicks it.</summary>
    public void TapWhenReady(string path, double timeout = DefaultTimeout)
    {
        WaitUntil(() => CanTap(path), timeout, $"{path} to take taps");
        Tap(path);
    }

    public void Drag(string fromPath, string toPath, double seconds = 0.3) => Drag(Aim.At(Find(fromPath)), Aim.At(Find(toPath)), seconds);

    public void Drag(string path, Vector2 by, double seconds = 0.3)
    {
        Vector2 from = Aim.At(Find(path));
        Drag(from, from + by, seconds);
    }

    /// <summary>Presses, moves evenly for the given time and lets go. With both points alike this is a long press.</summary>
    public void Drag(Vector2 from, Vector2 to, double seconds = 0.3)
    {
        journal.Note($"drag from {from:0} to {to:0}");
        Input.Feed.Press(from);
        Frames();
        int steps = Math.Max(1, (int)(seconds / FrameSeconds));
        for (int step = 1; step <= steps; step++)
        {
            Input.Feed.Move(Vector2.Lerp(from, to, (float)step / steps));
            Frames();
        }
        Input.Feed.Release(to);
        Frames();
    }

    /// <summary>Moves the mouse a little, as whoever turns to the window does.</summary>
    public void Nudge()
    {
        journal.Note("move the mouse");
        Input.Feed.Move(Input.Pointer + Vector2.UnitY);
        Frames(3);
    }

    /// <summary>Turns the wheel over an object, or where the pointer is. Positive notches are away from the player.</summary>
    public void Wheel(float notches, string? overPath = null)
    {
        journal.Note($"wheel {notches:0.#} {overPath}");
        if (overPath is not null)
            Input.Feed.Move(Aim.At(Find(overPath)));
        Input.Feed.Scroll(notches);
        Frames();
    }

    /// <summary>Presses a key and plays two frames, so that a fixed step has come as well.</summary>
    public void Press(Key key)
    {
        journal.Note($"key {key}");
        Input.Feed.PressKey(key);
        Frames(2);
    }

    public void Type(string text)
    {
        journal.Note($"type \"{text}\"");
        Input.Feed.Type(text);
        Frames();
    }

    /// <param name="target">What to call it in the story of a failure.</param>
    internal void Click(Vector2 point, string target)
    {
        journal.Note($"tap {target} at {point:0}");
        Hearing.During(target, () =>
        {
            Input.Feed.Press(point);
            Frames();
            Input.Feed.Release(point);
            Frames();
        });
    }
}
