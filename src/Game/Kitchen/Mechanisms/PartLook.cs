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

    private bool isSeen;

    private void Show(bool isShown, float share)
    {
        bool wasSeen = isSeen;
        isSeen = isShown && share > Between.X && share <= Between.Y;
        if (When != PartTime.Left)
            Node.Active = isSeen;
        else if (isSeen != wasSeen)
            ComeOrFade();
        Node.Rotation = float.Lerp(Swings.X, Swings.Y, share);
        if (Drains is not { } drains || Node.Get<Image>() is not { } picture)
            return;
        picture.FillMethod = Lies ? FillMethod.LeftToRight : FillMethod.BottomToTop;
        picture.Fill = float.Lerp(drains.X, drains.Y, share);
    }

    /// <summary>A fire that sinks leaves the smaller one behind it.</summary>
    private void ComeOrFade()
    {
        Tween.StopAll(Node);
        Node.Active = true;
        Node.Opacity = 1;
        if (!isSeen)
            Node.FadeTo(0, FadeSeconds).OnComplete(() => Node.Active = false);
    }
}
