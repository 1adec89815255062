namespace Harborbite.City.Bubbles;

/// <summary>A bubble on a city's map that pays a reward for a video.</summary>
[NotYet]
public sealed class ThePop : Component
{
    public int Type { get; private set; }

    public void init(int type, int propId, int num) => Type = type;
}
