using Harborbite.Engine.Animation;

namespace Harborbite.UI.Figures;

/// <summary>The list player: drives an armature through a list of clips, by index, in turn or at random.</summary>
public class DragonBonesAnimHandle : Component
{
    private const float FadeSeconds = 0.5f;

    /// <summary>In automatic play the next clip begins this many seconds before the last one's end.</summary>
    private const float Overlap = 0.2f;

    private const int DeviceLevels = 3;

    /// <summary>A kitchen device, which stands at another of <see cref="PosOffSet"/> for each of its three levels.</summary>
    public bool IsRest_Device { get; set; }

    public bool IsRandomPlay { get; set; }

    public bool AutoPlay { get; set; }

    /// <summary>The seconds between two random switches.</summary>
    public float GapTime { get; set; }

    [NamesClip]
    public string[] AnimNames { get; set; } = [];

    /// <summary>Automatic play begins the list again after its end.</summary>
    public bool IsReturn { get; set; }

    public Vector2[] PosOffSet { get; set; } = [];

    public int AnimIndex { get; protected set; }

    /// <summary>The armature, once the player is prepared.</summary>
    public Puppet? SkeletonAnimation { get; private set; }

    protected bool IsInited { get; private set; }

    protected virtual bool PreparesAtStart => true;

    private int NextIndex => AnimIndex + 1 < AnimNames.Length ? AnimIndex + 1 : 0;

    private float CurrentDuration => SkeletonAnimation?.Duration(AnimNames.ElementAtOrDefault(AnimIndex) ?? "") ?? 0;

    protected override void Start()
    {
        if (PreparesAtStart)
            Prepare();
        if (IsRandomPlay)
            Run(PlayAtRandom());
        else if (AutoPlay)
            Run(PlayInTurn());
    }

    public void Init()
    {
        Node.Get<DBAnimLoadHandle>()?.InitAnim();
        IsInited = true;
        SkeletonAnimation = Node.Get<Puppet>();
    }

    /// <summary>Plays the clip of an index; one outside the list changes nothing.</summary>
    public virtual void SwitchAnimation(int idx, bool isFadeIn = false, float fadeDuration = FadeSeconds, int playTimes = Puppet.AsStored)
    {
        if (idx < 0 || idx >= AnimNames.Length)
            return;
        Prepare();
        AnimIndex = idx;
        SkeletonAnimation?.Play(AnimNames[idx], playTimes, isFadeIn ? fadeDuration : 0);
    }

    /// <summary>
    /// Plays the clip of an index and calls back <paramref name="endDelay"/> seconds after its end, or if negative before.
    /// </summary>
    public virtual void SwitchAnimation(int idx, Action? endCallback, float endDelay = 0)
    {
        SwitchAnimation(idx);
        if (endCallback is not null)
            this.CallWhileShown(CurrentDuration + endDelay, endCallback);
    }

    public void SwitchNextAnimation() => FadeInNextAnimation(FadeSeconds);

    public void FadeInAnimation(int idx) => SwitchAnimation(idx, isFadeIn: true);

    public void FadeInNextAnimation(float fadeDuration) => SwitchAnimation(NextIndex, isFadeIn: true, fadeDuration);

    public void SwitchAnimationImmediate(int idx)
    {
        SwitchAnimation(idx);
        if (IsRest_Device && PosOffSet.Length == DeviceLevels && idx is >= 0 and < DeviceLevels)
            Node.LocalPosition = PosOffSet[idx];
    }

    /// <summary>Holds the clip of the present index where it is.</summary>
    public void SwitchAnimationStop()
    {
        if (AnimIndex < AnimNames.Length)
            SkeletonAnimation?.Stop(AnimNames[AnimIndex]);
    }

    /// <summary>Plays a clip by name, whether it is in the list or not.</summary>
    public void PlayDrangonAnimation(string aniname)
    {
        Prepare();
        SkeletonAnimation?.Play(aniname);
    }

    private void Prepare()
    {
        if (!IsInited)
            Init();
    }

    private IEnumerator<Wait> PlayAtRandom()
    {
        while (IsRandomPlay)
        {
            FadeInAnimation(Rng.Cosmetic.Next(AnimNames.Length));
            yield return Wait.Seconds(GapTime);
        }
    }

    private IEnumerator<Wait> PlayInTurn()
    {
        while (AnimIndex < AnimNames.Length)
        {
            PlayDrangonAnimation(AnimNames[AnimIndex]);
            yield return Wait.Seconds(CurrentDuration - Overlap);
            AnimIndex = IsReturn ? NextIndex : AnimIndex + 1;
        }
    }
}

/// <summary>A list player that leaves its armature unbuilt until it is first played, unless told otherwise.</summary>
public class DragonBonesAnimIsNeedInitHandle : DragonBonesAnimHandle
{
    public bool IsStartInit { get; set; }

    protected override bool PreparesAtStart => IsStartInit;
}
