namespace Harborbite.Engine.Audio;

/// <summary>Sums all that sounds, for the host to hand to its device. As long as nobody reads, no sample is touched.</summary>
public sealed class Mixer
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 44_100;

    public const int Channels = 2;

    /// <summary>The limiter lets nothing pass above this.</summary>
    private const float Ceiling = 0.98f;

    /// <summary>Above this level the limiter begins to bend the sound.</summary>
    private const float Knee = 0.75f;

    /// <summary>How fast the limiter's gain falls under overload, and rises again, as shares of the way per frame.</summary>
    private const float Attack = 1 / (0.002f * Rate);
    private const float Recovery = 1 / (0.15f * Rate);

    /// <summary>More voices than a working device ever leaves in the list.</summary>
    private const int MaxVoices = 64;

    private readonly Lock mixing = new();
    private readonly List<Voice> voices = [];
    private readonly Variety variety = new();
    private volatile bool isMuted;
    private bool wasRead;
    private float gain = 1;
    private float fadeGain = 1;

    public Mixer()
    {
        App.Current.PauseChanged += paused => isMuted = paused;
        App.Current.Quitting += () => isMuted = true;
    }

    /// <summary>Raised for whatever begins to sound.</summary>
    public event Action<SoundClip>? Started;

    /// <summary>Fills the span with the next interleaved stereo frames. May be called from any thread.</summary>
    public void Read(Span<float> output)
    {
        output.Clear();
        lock (mixing)
        {
            wasRead = true;
            if (isMuted && fadeGain == 0)
                return;
            for (int i = voices.Count - 1; i >= 0; i--)
            {
                bool goesOn = voices[i].MixInto(output);
                if (!goesOn)
                    voices.RemoveAt(i);
            }
            Limit(output);
            FadeWhenMuted(output);
        }
    }

    /// <summary>Waits until all that sounds is decoded, for a recording that runs faster than a device.</summary>
    public void AwaitSamples()
    {
        lock (mixing)
            voices.ForEach(voice => voice.AwaitSamples());
    }

    /// <summary>Plays a sound once, beyond anybody's control.</summary>
    public void PlayOnce(SoundClip sound, float volume = 1) => Start(sound, volume, loops: false);

    internal Voice Start(SoundClip sound, float volume, bool loops, double fromSeconds = 0, float pan = 0)
    {
        var voice = new Voice(sound, volume, loops, fromSeconds, pan, variety.Next(sound));
        lock (mixing)
        {
            // A device clears away what it has played; without one, or with one that has stalled, that falls to the game.
            if (!wasRead || voices.Count >= MaxVoices)
                voices.RemoveAll(static old => old.IsOver);
            voices.Add(voice);
        }
        Started?.Invoke(sound);
        return voice;
    }

    /// <summary>Turns an overload down, and rounds off the peaks that come before the gain has followed.</summary>
    private void Limit(Span<float> output)
    {
        for (int i = 0; i + 1 < output.Length; i += Channels)
        {
            float peak = Math.Max(Math.Abs(output[i]), Math.Abs(output[i + 1]));
            float targetGain = peak > Knee ? Knee / peak : 1;
            gain += (targetGain - gain) * (targetGain < gain ? Attack : Recovery);
            output[i] = Bend(output[i] * gain);
            output[i + 1] = Bend(output[i + 1] * gain);
        }
    }

    /// <summary>A pause or an end that came from one frame to the next would click.</summary>
    private void FadeWhenMuted(Span<float> output)
    {
        float step = (isMuted ? -1 : 1) / (Voice.MinFadeSeconds * Rate);
        for (int i = 0; i + 1 < output.Length; i += Channels)
        {
            fadeGain = Math.Clamp(fadeGain + step, 0, 1);
            output[i] *= fadeGain;
            output[i + 1] *= fadeGain;
        }
    }

    private static float Bend(float sample)
    {
        const float Room = Ceiling - Knee;
        float level = Math.Abs(sample);
        return level <= Knee ? sample : MathF.CopySign(Knee + Room * MathF.Tanh((level - Knee) / Room), sample);
    }
}
