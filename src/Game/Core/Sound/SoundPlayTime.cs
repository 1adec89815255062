using Harborbite.Engine.Audio;

namespace Harborbite.Core.Sound;

/// <summary>Plays a clip at once or after a wait, and if asked again and again. When it is done it removes itself.</summary>
public sealed class SoundPlayTime : Component
{
    private float timer;
    private float loopTime;

    public SoundClip? Sound01 { get; set; }

    /// <summary>Whether it sounds at its start, without the wait.</summary>
    public bool PlayOnAwake { get; set; }

    public float WaitTime { get; set; } = 1;

    /// <summary>Whether it repeats. Once this is cleared it sounds at most one more time.</summary>
    public bool LoopCheck { get; set; }

    /// <summary>Seconds between repeats.</summary>
    public float LoopWaitTime { get; set; }

    /// <summary>Holds the timed sounds back while set.</summary>
    public bool Flag { get; set; }

    protected override void Start()
    {
        if (PlayOnAwake)
            Play();
    }

    protected override void Update(float seconds)
    {
        loopTime -= seconds;
        timer += seconds;
        if (timer >= WaitTime && !Flag && loopTime <= 0)
            Play();
    }

    private void Play()
    {
        SoundSource source = Node.GetOrAdd<SoundSource>();
        source.Clip = Sound01;
        source.PlayIfSoundsAreOn();
        loopTime = LoopWaitTime;
        if (!LoopCheck)
            Remove();
    }
}
