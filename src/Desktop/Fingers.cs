using Harborbite.Engine.Inputs;
using SDL;

namespace Harborbite.Desktop;

/// <summary>Counts the fingers on a touch screen, and turns a pinch of two into turns of the wheel.</summary>
internal sealed class Fingers(InputFeed feed)
{
    /// <summary>Spreading two fingers by this factor is one notch.</summary>
    private const float SpreadOfANotch = 1.1f;

    private readonly Dictionary<SDL_FingerID, Vector2> positions = [];

    private float Spread => positions.Count == 2 ? Vector2.Distance(positions.Values.First(), positions.Values.Last()) : 0;

    public void Touch(SDL_FingerID finger, Vector2 position)
    {
        float before = Spread;
        positions[finger] = position;
        feed.SetFingers(positions.Count);
        if (before > 0 && Spread > 0)
            feed.Scroll(MathF.Log(Spread / before, SpreadOfANotch));
    }

    public void Lift(SDL_FingerID finger)
    {
        positions.Remove(finger);
        feed.SetFingers(positions.Count);
    }
}
