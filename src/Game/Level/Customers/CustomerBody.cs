using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Level.Customers;

/// <summary>
/// Acts what a customer does and feels: each mood has a loop, and a gesture plays to its end before the loop goes on.
/// The customer walks at one speed and stops at once, as the level's clock wants it; the body gathers speed and slows down.
/// </summary>
public sealed class CustomerBody : Component
{
    /// <summary>World units a second at which the walk's steps fit the ground.</summary>
    private const float StridingSpeed = 5.5f;

    private const float SlowingSeconds = 0.26f;

    /// <summary>In which a gesture gives way to the mood's loop.</summary>
    private const float CalmingSeconds = 0.35f;

    /// <summary>World units after which the body has caught up with a customer who walks off.</summary>
    private const float StartingWay = 3.3f;

    /// <summary>What a body does once, before its mood's loop goes on.</summary>
    private enum Gesture { None, Settle, Take, Cheer, Stamp }

    [Child] private readonly Graphic figure = null!;

    private Gesture gesture;

    /// <summary>World units a second; 0 while standing.</summary>
    private float speed;

    /// <summary>To the right and to the left, like all clips that come in pairs.</summary>
    [NamesClip(WithDefault = true)]
    public string[] WalkAnimationClipNames { get; set; } = ["walk", "walk-left"];

    [NamesClip(WithDefault = true)]
    public string[] GladWalkAnimationClipNames { get; set; } = ["walk-glad", "walk-glad-left"];

    [NamesClip(WithDefault = true)]
    public string[] AngerWalkAnimationClipNames { get; set; } = ["walk-cross", "walk-cross-left"];

    [NamesClip(WithDefault = true)]
    public string SettleAnimationClipName { get; set; } = "settle";

    [NamesClip(WithDefault = true)]
    public string[] TakeAnimationClipNames { get; set; } = ["take", "take-left"];

    [NamesClip(WithDefault = true)]
    public string IdelAnimationClipName { get; set; } = "idle";

    [NamesClip(WithDefault = true)]
    public string ImpatientAnimationClipName { get; set; } = "impatient";

    [NamesClip(WithDefault = true)]
    public string AngerAnimationClipName { get; set; } = "shengqi";

    [NamesClip(WithDefault = true)]
    public string AngerLoopAnimationClipName { get; set; } = "shengqi_xunhuan";

    [NamesClip(WithDefault = true)]
    public string GiveUpAnimationClipName { get; set; } = "give-up";

    [NamesClip(WithDefault = true)]
    public string HappyAnimationClipName { get; set; } = "manyi";

    [NamesClip(WithDefault = true)]
    public string HappyLoopAnimationClipName { get; set; } = "manyi_xunhuan";

    /// <summary>For a body that is a picture and no puppet: calm, angry and happy.</summary>
    public Sprite[] Expression { get; set; } = [];

    public Mood Mood { get; private set; }

    internal Signal WentOutOfView => figure.BecameInvisible;

    private string Loop => speed == 0 ? Stance : Towards(isLeft: speed < 0, Gait);

    private string[] Gait => Mood switch
    {
        Mood.Angry => AngerWalkAnimationClipNames,
        Mood.Pleased => GladWalkAnimationClipNames,
        _ => WalkAnimationClipNames,
    };

    private string Stance => Mood switch
    {
        Mood.Walking => Towards(isLeft: false, WalkAnimationClipNames),
        Mood.Impatient => ImpatientAnimationClipName,
        Mood.Angry => AngerLoopAnimationClipName,
        Mood.Pleased => HappyLoopAnimationClipName,
        _ => IdelAnimationClipName,
    };

    protected override void Update(float seconds)
    {
        if (gesture == Gesture.None || figure is Puppet { IsPlaying: true })
            return;
        if (gesture == Gesture.Take)
            Cheer();
        else
            PlayLoop(CalmingSeconds);
    }

    public void Show(Mood mood)
    {
        if (mood == Mood)
            return;
        Mood = mood;
        if (GestureOutlasts(mood))
            return;
        if (mood == Mood.Angry)
            Act(Gesture.Stamp, AngerAnimationClipName);
        else
            PlayLoop();
    }

    public void Cheer()
    {
        if (gesture != Gesture.Cheer)
            Act(Gesture.Cheer, HappyAnimationClipName);
    }

    /// <summary>Has waited long enough, and gets up.</summary>
    public void GiveUp()
    {
        Mood = Mood.Angry;
        Act(Gesture.Stamp, GiveUpAnimationClipName);
    }

    /// <summary>Reaches for a dish that is flying to the order's bubble, and cheers when it is there.</summary>
    public void Take(bool isOnLeft) => Act(Gesture.Take, Towards(isOnLeft, TakeAnimationClipNames));

    /// <summary>Walks beside the customer, who has made a step.</summary>
    /// <param name="isComing">Walks behind, with room for slowing down at the counter.</param>
    public void Walk(float speed, bool isComing)
    {
        if (speed == this.speed)
            return;
        var isTurning = MathF.Sign(speed) != MathF.Sign(this.speed);
        this.speed = speed;
        HoldSteps(false);
        if (!isTurning)
            return;
        PlayLoop();
        if (isComing)
            Node.LocalPosition = new Vector2(-speed * SlowingSeconds / 2, 0);
        else
            SetOff();
    }

    /// <summary>Makes no steps while the level is held and the customer stays where he is.</summary>
    public void HoldSteps(bool isHeld)
    {
        if (figure is not Puppet puppet)
            return;
        if (speed == 0)
            puppet.TimeScale = 1;
        else
            puppet.TimeScale = isHeld ? 0 : MathF.Abs(speed) / StridingSpeed;
    }

    /// <summary>Comes to rest at the counter.</summary>
    public void Settle()
    {
        if (speed != 0)
            Node.MoveLocalTo(Vector2.Zero, SlowingSeconds).Eased(Ease.OutQuad);
        speed = 0;
        HoldSteps(false);
        Act(Gesture.Settle, SettleAnimationClipName);
    }

    internal void Reset()
    {
        Tween.StopAll(Node);
        Node.LocalPosition = Vector2.Zero;
        Mood = Mood.Walking;
        gesture = Gesture.None;
        speed = 0;
        SetCustomerAnimation(Loop, Puppet.Endless, fade: 0);
    }

    private static string Towards(bool isLeft, string[] clips) => clips[isLeft ? 1 : 0];

    /// <summary>Falls behind, as it begins at no speed, and then catches up by being a little faster than the customer.</summary>
    private void SetOff()
    {
        var way = -StartingWay * MathF.Sign(speed);
        var seconds = StartingWay / MathF.Abs(speed);
        Tween.Over(Node, seconds, share => Node.LocalPosition = new Vector2(way * share * (1 - share) * (1 - share), 0)).Eased(Ease.Linear);
    }

    /// <summary>Joy over a dish is shown to its end whatever the mood, and an arrival while the guest is calm.</summary>
    private bool GestureOutlasts(Mood mood) =>
        (gesture is Gesture.Take or Gesture.Cheer) || (gesture == Gesture.Settle && mood == Mood.Calm);

    private void Act(Gesture next, string clip)
    {
        gesture = next;
        SetCustomerAnimation(clip, playTimes: 1);
    }

    private void PlayLoop(float? fade = null)
    {
        gesture = Gesture.None;
        SetCustomerAnimation(Loop, Puppet.Endless, fade);
    }

    private void SetCustomerAnimation(string clip, int playTimes, float? fade = null)
    {
        if (figure is Puppet puppet)
            puppet.Play(clip, playTimes, fade);
        else if (figure is Image picture && Expression is [var calm, var angry, var happy])
            picture.Sprite = Mood switch { Mood.Angry => angry, Mood.Pleased => happy, _ => calm };
    }
}
