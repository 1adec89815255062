using Harborbite.ConfigureTable;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Tutorial.Overlay;

/// <summary>The overlay's shade, its holes and the pointing hands, all of which follow the step's targets.</summary>
public sealed class Spotlight : Component
{
    private const float FadeSeconds = 0.2f;
    private const float Margin = 20;
    private const float CornerRadius = 56;
    private const float CornerShare = 0.32f;

    /// <summary>A hole begins this much larger, and closes in on its target.</summary>
    private const float OpeningScale = 1.67f;

    /// <summary>How far the hand reaches from its fingertip, to the right and down.</summary>
    private static readonly Vector2 handReach = new(130, 160);

    private static readonly Color dark = new(0.02f, 0, 0.04f, 0.5882353f);
    private static readonly Color nearlyClear = new(0, 0, 0, 0.02f);

    [Child] private readonly GuidanceMask bgMaskImg = null!;
    [Child("Hands")] private readonly Node handsRoot = null!;

    private readonly List<Mark> marks = [];

    /// <summary>Those of the last step, which stay lit while the shade lifts.</summary>
    private readonly List<Mark> leaving = [];
    private float holeScale = 1;
    private HandSide side;

    /// <summary>What the step lights, and where its hands are: the parts of the screen that nothing may cover.</summary>
    public IEnumerable<Rect> Taken
    {
        get
        {
            foreach (Mark mark in marks)
            {
                yield return mark.Area;
                if (mark.Hand is not null)
                    yield return Rect.Around(mark.Area.Center, 2 * handReach);
            }
        }
    }

    /// <summary>The point of the screen at which the first hand points.</summary>
    public Vector2? Fingertip => marks is [{ Hand: { } hand }, ..] ? hand.ScreenPosition : null;

    public void CheckCircleAndHand(int step)
    {
        // Where one step follows another, the shade stays.
        Color shade = bgMaskImg.Color;
        Clear();
        bgMaskImg.Color = shade;
        TutorialInfoTable table = GuideSteps.Table;
        bool isDark = table.GetMask(step) == (int)MaskType.Mask;
        Node? other = BeginnerGuideManager.OtherHighLightGo;
        bool lightsTwo = other is not null && step != GuideSteps.SlowPatience;
        bool hasRing = isDark && (lightsTwo || table.GetCircleType(step) == CircleType.CutoutWithLine);
        HandType gesture = table.GetFinishCondition(step) == (int)FinishCondition.DragSliderToMax ? HandType.None : table.GetHandType(step);

        side = table.GetHandSide(step);
        foreach (Node target in BeginnerGuideManager.AllCurHighLightGos.Where(target => target.IsAlive()))
        {
            Node? hand = PlayHandAnim(gesture);
            Add(target, table.GetCircleScale1(step), table.GetCircle1AreaOffset(step), hasRing, hand);
        }

        // Without a hand at one of them, both are meant alike.
        if (other is not null)
            Add(other, table.GetCircleScale2(step), table.GetCircle2AreaOffset(step), hasRing && gesture == HandType.None, hand: null);

        Tween.StopAll(bgMaskImg);
        bgMaskImg.ColorTo(isDark ? dark : nearlyClear, FadeSeconds);
        Tween.Number(bgMaskImg, OpeningScale, 1, FadeSeconds, value => holeScale = value);
        handsRoot.Opacity = 0.1f;
        handsRoot.FadeTo(1, FadeSeconds);
    }

    /// <summary>Ends the step at once, and lets the shade lift.</summary>
    public void Leave()
    {
        Color shade = bgMaskImg.Color;
        List<Mark> last = [.. marks.Select(static mark => mark with { HasRing = false })];
        Clear();
        leaving.AddRange(last);
        bgMaskImg.Color = shade;
        bgMaskImg.ColorTo(nearlyClear, FadeSeconds).OnComplete(leaving.Clear);
    }

    public void Clear()
    {
        marks.Clear();
        leaving.Clear();
        bgMaskImg.Holes.Clear();
        SetShade(nearlyClear);
        foreach (Node hand in handsRoot.Children)
            hand.Active = false;
    }

    /// <summary>Gives the shade this colour at once, until the next step.</summary>
    public void SetShade(Color color)
    {
        Tween.StopAll(bgMaskImg);
        bgMaskImg.Color = color;
        holeScale = 1;
    }

    protected override void AfterUpdate()
    {
        bgMaskImg.Holes.Clear();
        foreach (Mark mark in leaving)
            OpenHole(mark);
        foreach (Mark mark in marks)
        {
            OpenHole(mark);
            if (mark.Hand is not { } hand || !mark.Target.IsAlive())
                continue;
            Vector2 tip = mark.Area.Center + TowardsCorner(side) * ScreenArea.Of(mark.Target).Size;
            hand.ScreenPosition = tip;
            CheckHandsFlip(hand, tip, side, mark.HasClockAtRight);
        }
    }

    private void OpenHole(Mark mark)
    {
        if (!mark.Target.IsAlive())
            return;
        Rect area = mark.Area;
        Rect hole = bgMaskImg.FromScreen(Rect.Around(area.Center, area.Size * holeScale));
        bgMaskImg.Holes.Add(new Hole(hole, Math.Min(CornerRadius, Math.Min(hole.Width, hole.Height) / 2), mark.HasRing));
    }

    /// <summary>
    /// Near the screen's lower or right edge the hand comes from the other side. From above it leaves the target's clock in sight, in whose
    /// place a call for a turn appears too.
    /// </summary>
    private static void CheckHandsFlip(Node hand, Vector2 at, HandSide side, bool hasClockAtRight)
    {
        bool isFromBelow = side == HandSide.LowerRight && at.Y >= handReach.Y;
        bool wouldLeaveScreen = at.X + handReach.X > View.ScreenSize.X;
        bool wouldHideClock = side == HandSide.LowerRight && !isFromBelow && hasClockAtRight && at.X >= handReach.X;
        bool isFromLeft = side == HandSide.UpperLeft || wouldLeaveScreen || wouldHideClock;
        hand.Scale = new Vector2(isFromLeft ? -1 : 1, isFromBelow ? 1 : -1);
    }

    /// <summary>From the middle to where the hand points, as shares of the target.</summary>
    private static Vector2 TowardsCorner(HandSide side) => side switch
    {
        HandSide.UpperRight => new(CornerShare, CornerShare),
        HandSide.UpperLeft => new(-CornerShare, CornerShare),
        _ => Vector2.Zero,
    };

    private void Add(Node target, List<float> scale, Vector2 offset, bool hasRing, Node? hand) =>
        marks.Add(new Mark(target, new Vector2(scale[0], scale[1]), offset == Common.InvalidVector2 ? default : offset, hasRing, hand));

    private Node? PlayHandAnim(HandType gesture)
    {
        if (gesture == HandType.None)
            return null;
        Node hand = handsRoot.Children.ElementAtOrDefault(marks.Count) ?? handsRoot.Children[0].Copy(handsRoot);
        hand.Name = $"HandImg_{marks.Count}";
        hand.Active = true;
        hand.Require<ClipPlayer>().Play($"{gesture}");
        return hand;
    }

    private sealed record Mark(Node Target, Vector2 Scale, Vector2 Offset, bool HasRing, Node? Hand)
    {
        public bool HasClockAtRight { get; } = Target.Find("CountDown") is { LocalPosition.X: > 0 };

        public Rect Area
        {
            get
            {
                Rect area = ScreenArea.Of(Target);
                return Rect.Around(area.Center + Offset, area.Size * Scale + new Vector2(2 * Margin));
            }
        }
    }
}
