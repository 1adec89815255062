using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.Level.Customers;

/// <summary>Acts a customer's moods: each has a loop, and a cheer or a stamp plays to its end before the loop goes on.</summary>
public sealed class CustomerBody : Component
{
    [Child] private readonly Graphic figure = null!;

    private string? gesture;

    public string WalkAnimationClipName { get; set; } = "walk";

    public string IdelAnimationClipName { get; set; } = "idle";

    public string ImpatientAnimationClipName { get; set; } = "impatient";

    public string AngerAnimationClipName { get; set; } = "shengqi";

    public string AngerLoopAnimationClipName { get; set; } = "shengqi_xunhuan";

    public string HappyAnimationClipName { get; set; } = "manyi";

    public string HappyLoopAnimationClipName { get; set; } = "manyi_xunhuan";

    /// <summary>For a body that is a picture and no puppet: calm, angry and happy.</summary>
    public Sprite[] Expression { get; set; } = [];

    public Mood Mood { get; private set; }

    internal Signal WentOutOfView => figure.BecameInvisible;

    /// <summary>The cheer is playing, which no change of mood cuts short.</summary>
    private bool IsPlayAni => gesture == HappyAnimationClipName;

    private string Loop => Mood switch
    {
        Mood.Walking => WalkAnimationClipName,
        Mood.Impatient => ImpatientAnimationClipName,
        Mood.Angry => AngerLoopAnimationClipName,
        Mood.Pleased => HappyLoopAnimationClipName,
        _ => IdelAnimationClipName,
    };

    protected override void Update(float seconds)
    {
        if (gesture is not null && figure is not Puppet { IsPlaying: true })
            PlayLoop();
    }

    public void Show(Mood mood)
    {
        if (mood == Mood)
            return;
        Mood = mood;
        if (IsPlayAni)
            return;
        if (mood == Mood.Angry)
            Stamp();
        else
            PlayLoop();
    }

    public void Cheer()
    {
        if (!IsPlayAni)
            SetCustomerAnimation(gesture = HappyAnimationClipName, playTimes: 1);
    }

    public void Stamp() => SetCustomerAnimation(gesture = AngerAnimationClipName, playTimes: 1);

    internal void Reset()
    {
        (Mood, gesture) = (Mood.Walking, null);
        SetCustomerAnimation(Loop, Puppet.Endless, fade: 0);
    }

    private void PlayLoop()
    {
        gesture = null;
        SetCustomerAnimation(Loop, Puppet.Endless);
    }

    private void SetCustomerAnimation(string clip, int playTimes, float? fade = null)
    {
        if (figure is Puppet puppet)
            puppet.Play(clip, playTimes, fade);
        else if (figure is Image picture && Expression is [var calm, var angry, var happy])
            picture.Sprite = Mood switch { Mood.Angry => angry, Mood.Pleased => happy, _ => calm };
    }
}
