using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Audio;

/// <summary>Plays one sound at a time, and any number of one-shots beside it. It falls silent when its object is hidden.</summary>
public sealed class SoundSource : Component
{
    /// <summary>How far to the side a sound goes at the edge of the screen: both ears still hear it.</summary>
    private const float Width = 0.7f;

    /// <summary>What is hidden, or goes with its scene, takes its sound along without breaking it off.</summary>
    private const float HidingSeconds = 0.12f;

    private readonly List<Voice> oneShots = [];
    private Voice? voice;
    private Routine? fade;

    /// <summary>What the next <see cref="Play"/> plays.</summary>
    public SoundClip? Clip { get; set; }

    /// <summary>Whether it plays by itself whenever its object is shown.</summary>
    public bool PlayOnStart { get; set; }

    public bool Loop
    {
        get;
        set
        {
            field = value;
            voice?.Loops = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            voice?.Volume = field;
            foreach (Voice oneShot in oneShots)
                oneShot.Volume = field;
        }
    } = 1;

    /// <summary>Where the next sound is heard, from −1, left, to 1, right.</summary>
    public float Pan { get; private set; }

    public bool IsPlaying => voice is { IsOver: false, IsPaused: false };

    public bool IsPaused => voice is { IsOver: false, IsPaused: true };

    /// <summary>How many seconds into its clip it is, or was when that ended. Null once it was stopped.</summary>
    public double? SecondsPlayed => voice?.Place;

    /// <summary>Lets the next sound come from where an object is seen; without one, from the middle.</summary>
    public void SetOrigin(Node? place)
    {
        if (place is null)
        {
            Pan = 0;
            return;
        }
        View view = View.Of(place.IsInInterface ? ViewKind.Interface : ViewKind.World);
        Pan = Math.Clamp((view.ToScreen(place.Position).X / View.ScreenSize.X * 2 - 1) * Width, -Width, Width);
    }

    /// <summary>Plays the clip from its beginning. Without a clip, or on a hidden object, nothing plays.</summary>
    public void Play() => PlayFrom(0);

    /// <summary>
    /// Takes the clip up at so many seconds from its beginning, or waits so long before it if they are below 0. Once in a frame is enough:
    /// a second start would only double the first one's attack.
    /// </summary>
    public void PlayFrom(double seconds)
    {
        if (voice?.IsJustBegun(Clip, seconds) == true)
            return;
        voice?.Stop(0);
        voice = Clip is not null && Node.IsActiveInTree ? Session.Get<Mixer>().Start(Clip, Volume, Loop, seconds, Pan) : null;
    }

    /// <summary>Plays a sound once, over whatever else this source plays.</summary>
    public void PlayOneShot(SoundClip sound)
    {
        oneShots.RemoveAll(static oneShot => oneShot.IsOver);
        if (Node.IsActiveInTree)
            oneShots.Add(Session.Get<Mixer>().Start(sound, Volume, loops: false, pan: Pan));
    }

    public void Pause() => voice?.IsPaused = true;

    public void Resume() => voice?.IsPaused = false;

    /// <summary>Stops the clip, the one-shots and a fade. What was heard of them leaves in these seconds, never with a click.</summary>
    public void Stop(float seconds = 0)
    {
        fade?.Stop();
        voice?.Stop(seconds);
        voice = null;
        oneShots.ForEach(oneShot => oneShot.Stop(seconds));
        oneShots.Clear();
    }

    /// <summary>Moves the volume, in place of an earlier fade. It is no tween, so it outlives a scene that stops all tweens.</summary>
    public void FadeTo(float volume, float seconds, Ease ease = Ease.OutQuad)
    {
        fade?.Stop();
        fade = Run(Fade(volume, seconds, ease));
    }

    protected override void Activated()
    {
        if (PlayOnStart)
            Play();
    }

    protected override void Deactivated() => Stop(HidingSeconds);

    private IEnumerator<Wait> Fade(float to, float seconds, Ease ease)
    {
        float from = Volume;
        double start = Time.Now;
        while (Time.Now - start < seconds)
        {
            Volume = float.Lerp(from, to, ease.At((float)(Time.Now - start) / seconds));
            yield return Wait.Frame;
        }
        Volume = to;
    }
}
