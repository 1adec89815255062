using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Description;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>A part that shows the state of a slot, a gauge or a chore.</summary>
public sealed class PartLook : Component
{
    private const float FadeSeconds = 0.3f;

    public PartTime When { get; set; }

    /// <summary>It is only seen while the share that is left lies above the first of these, and at most at the second.</summary>
    public Vector2 Between { get; set; } = new(-1, 1);

    /// <summary>How much of its picture is seen, from below, when nothing and when all is left.</summary>
    public Vector2? Drains { get; set; }

    /// <summary>It drains towards its left end instead.</summary>
    public bool Lies { get; set; }

    /// <summary>Its angles when nothing and when all is left: a needle.</summary>
    public Vector2 Swings { get; set; }

    private bool isSeen;

    public static List<PartLook> Of(Node fixture) => fixture.AllBelow<PartLook>(includeHidden: true);

    /// <summary>Shows or hides the parts of one kind.</summary>
    public static void Show(List<PartLook> parts, PartTime kind, bool isShown, float share = 1)
    {
        foreach (var part in parts)
        {
            if (part.When == kind)
                part.Show(isShown, share);
        }
    }

    private void Show(bool isShown, float share)
    {
        bool wasSeen = isSeen;
        isSeen = isShown && share > Between.X && share <= Between.Y;
        if (isSeen != wasSeen)
            Change(IsGentle(share));
        Node.Rotation = float.Lerp(Swings.X, Swings.Y, share);
        if (Drains is not { } drains || Node.Get<Image>() is not { } picture)
            return;
        picture.FillMethod = Lies ? FillMethod.LeftToRight : FillMethod.BottomToTop;
        picture.Fill = float.Lerp(drains.X, drains.Y, share);
    }

    /// <summary>A sign comes gently, and a fire that sinks leaves the smaller one behind it; what answers a tap does so at once.</summary>
    private bool IsGentle(float share)
    {
        if (!isSeen)
            return When == PartTime.Left;
        return (When is PartTime.Raw or PartTime.Due) && share >= 1;
    }

    private void Change(bool gently)
    {
        Tween.StopAll(Node);
        Node.Active = isSeen || gently;
        Node.Opacity = gently && isSeen ? 0 : 1;
        if (gently)
            Node.FadeTo(isSeen ? 1 : 0, FadeSeconds).OnComplete(() => Node.Active = isSeen);
    }
}
