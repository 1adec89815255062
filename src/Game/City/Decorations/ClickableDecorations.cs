/*
 * Gives the map decorations that react to clicks: a balloon, a parrot, a carriage, a bicycle and a
 * lantern launcher. Each class stands alone and keeps its own state, such as the clicks left, the
 * clip's speed or the time of the last lantern. Movement is done with tweens, delayed calls and
 * routines, so a click handler first has to deal with whatever is still running, by stopping it,
 * finishing it or ignoring the click. The carriage also drives two puppets through
 * MapSpineAnimFixedPlay.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.City.Decorations;

/// <summary>A balloon that drifts over the map, and that a click pushes away.</summary>
public sealed class HotBallonCtrl : Component, IClickHandler
{
    private const float RestSeconds = 3;
    private const float PushSeconds = 2;

    [Child("Center")]
    private readonly Node center = null!;

    public float X_min { get; set; } = -3000;

    public float X_max { get; set; } = 3000;

    public float Y_min { get; set; } = -1500;

    public float Y_max { get; set; } = 1500;

    public float FlySpeed { get; set; } = 100;

    /// <summary>The speed that a click gives it.</summary>
    public float Power { get; set; } = 80;

    protected override void Start() => NormalFlyFindTarget();

    void IClickHandler.PointerClicked(PointerEvent pointer) => BallonOnClick(Node.View.FromScreen(pointer.Position));

    public void BallonOnClick(Vector2 touched)
    {
        Tween.StopAll(Node);
        // The call that an earlier click left pending would otherwise start a new flight in the
        // middle of this push.
        CancelCalls();
        // A click exactly on the centre gives no direction, and normalizing a zero vector would
        // yield NaN. Otherwise the balloon moves away from the click by 80 * 2 = 160 units at the
        // default Power.
        if (center.Position != touched)
            Node.MoveLocalTo(Node.LocalPosition + Vector2.Normalize(center.Position - touched) * Power * PushSeconds, PushSeconds);
        Node.ShakeTurn(15, 1, rate: 3).OnComplete(() =>
        {
            Node.TurnTo(0, 0.5f);
            // The rest of 3 seconds outlasts the push of 2, so the two movements never overlap.
            After(RestSeconds, NormalFlyFindTarget);
        });
    }

    private void NormalFlyFindTarget()
    {
        var target = new Vector2(Rng.Cosmetic.Between(X_min, X_max), Rng.Cosmetic.Between(Y_min, Y_max));
        // Dividing by the speed keeps the pace equal on short and long ways: 500 units at 100 take
        // 5 seconds. On arrival the method calls itself, so the drift has no end.
        Node.MoveLocalTo(target, Vector2.Distance(Node.LocalPosition, target) / FlySpeed).Eased(Ease.Linear)
            .OnComplete(NormalFlyFindTarget);
    }
}

/// <summary>A parrot that bears a few clicks, then flies to its sibling "targetPos" and fades.</summary>
public sealed class MunichParrotAnimCtrl : PuppetDecoration
{
    private const string AnimName_Idle = "idle1", AnimName_Fly = "idle2";

    [Child("Button")]
    private readonly Button btn = null!;

    public int EndureNum { get; set; } = 5;

    public float DoAlphaTime { get; set; } = 1.5f;

    public float StayTime { get; set; } = 3;

    /// <summary>World units a second.</summary>
    public float Speed { get; set; } = 1.5f;

    protected override void Start()
    {
        // Taking off the world rotation sets the button upright: under a parent turned by 30
        // degrees, a local 0 becomes -30.
        btn.Node.Rotation -= btn.Node.WorldRotation;
        Figure.PlaySpineAnim(AnimName_Idle, isLoop: true);
    }

    public void OnParrotClick()
    {
        // With the default of 5, four clicks only count down and the fifth makes it fly.
        EndureNum--;
        if (EndureNum > 0)
            return;
        btn.Interactable = false;
        if (Node.Find("../targetPos") is { } target)
            Run(FlyToTarget(target));
    }

    private IEnumerator<Wait> FlyToTarget(Node target)
    {
        // The X scale becomes positive for a target to the left and negative for one to the right,
        // and keeps its size.
        Node.Scale = Node.Scale with { X = float.CopySign(Node.Scale.X, Node.Position.X - target.Position.X) };
        Figure.PlaySpineAnim(AnimName_Fly, isLoop: true);
        yield return Wait.For(Node.MoveTo(target.Position, Vector2.Distance(Node.Position, target.Position) / Speed).Eased(Ease.InOutSine));
        Figure.PlaySpineAnim(AnimName_Idle, isLoop: true);
        Node.Rotation = target.Rotation;
        yield return Wait.Seconds(StayTime);
        yield return Wait.For(Figure.DoSkeletonAlpha(0, DoAlphaTime));
        // The parent goes, not just the parrot, so the sibling targetPos is hidden too.
        Node.Parent?.Active = false;
    }
}

/// <summary>A carriage, moved by its object's clip, that stops for a moment when it is clicked.</summary>
public sealed class MunichGharryAnimCtrl : Component
{
    private const int Standing = 1;

    [Child]
    private readonly ClipPlayer anim = null!;

    public float StillTime { get; set; } = 2;

    public bool CanResposeClick { get; set; }

    public MapSpineAnimFixedPlay? Forward { get; set; }

    public MapSpineAnimFixedPlay? Back { get; set; }

    public void OnGharryClick()
    {
        // A speed other than 1 means that the carriage is still standing, so further clicks
        // neither prolong the stop nor queue a second restart.
        if (!CanResposeClick || anim.Speed != 1)
            return;
        anim.Speed = 0;
        AnimationCtrlSpine(Standing);
        After(StillTime, () =>
        {
            anim.Speed = 1;
            AnimationCtrlSpine(0);
        });
    }

    public void SetCanResposeClick(bool flag) => CanResposeClick = flag;

    /// <summary>
    /// Turns the buttons upright again, hidden ones included, after the carriage itself has been
    /// turned.
    /// </summary>
    public void GharryChangeRotation() =>
        Node.AllBelow<Button>(includeHidden: true).ForEach(button => button.Node.Rotation -= button.Node.WorldRotation);

    public void AnimationCtrlSpine(int index)
    {
        string clip = index == Standing ? "idle2" : "idle";
        Forward?.PlaySpineAnimByAnimName(clip);
        Back?.PlaySpineAnimByAnimName(clip);
    }
}

/// <summary>A bicycle that its clip turns round, and that wobbles when it is clicked.</summary>
public sealed class ParisMapBicycleAnimCtrl : PuppetDecoration
{
    public void TurnRound(int index) => Figure.PlaySpineAnim(index, isLoop: true, updateAnim: true);

    public void TouchAnimHandle()
    {
        // Finishing the old shake first puts the bicycle back at its resting angle; stopped
        // midway, each click could leave it more tilted.
        Tween.StopAll(Node, complete: true);
        Node.ShakeTurn(10, 0.5f, rate: 20);
    }
}

/// <summary>Lets a lantern rise somewhere in its rectangle when that is clicked.</summary>
public sealed class BangkokFlyLightCtrl : Component
{
    private const float LifeSeconds = 20;

    private double lastInsTime;

    public Template? LightTemplate { get; set; }

    public float IntervalTime { get; set; } = 2;

    public void OnTouchClick()
    {
        if (Time.Now - lastInsTime <= IntervalTime)
            return;
        if (LightTemplate?.Instantiate(Node) is not { } light)
            return;
        // Noted only once a lantern exists, so a failed attempt does not use up the interval. With
        // the defaults, at most ten lanterns live at once.
        lastInsTime = Time.Now;
        light.LocalPosition = Node.Rect.At(new Vector2(Rng.Cosmetic.NextSingle(), Rng.Cosmetic.NextSingle()));
        light.DestroyAfter(LifeSeconds);
    }
}
