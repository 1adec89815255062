using Harborbite.Core;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>The first frame of a place looks where the next ones do: the view may glide, and does not jump.</summary>
public sealed class PlacesOpenInPlace : Watch
{
    private const int FirstFrames = 30;

    /// <summary>The share of the view's height that passes in one frame of the fastest ride.</summary>
    private const float MaxStepLength = 0.1f;

    private string scene = "";
    private int age;
    private Rect before;

    protected override void Begin() => scene = "";

    protected override void WatchOutcome()
    {
        bool isNew = scene != Scenes.Active.Name || Global.IsJumpingScene;
        scene = Scenes.Active.Name;

        // From his first touch on, the player moves the view himself, as fast as he likes.
        if (isNew)
            age = 0;
        else if (Input.IsPressed || Input.Wheel != 0)
            age = FirstFrames;
        else
            age++;
        Rect now = View.World.Area;
        if (age is > 0 and < FirstFrames && Vector2.Distance(now.Center, before.Center) > MaxStepLength * now.Height)
            Breach = $"{scene} was seen at {before.Center}, and a frame later at {now.Center}.";
        before = now;
    }
}
