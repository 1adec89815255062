namespace Harborbite.Engine.Audio;

/// <summary>
/// One playing of a sound. The game asks its own clock whether it still plays, so a run is the same with or without a device;
/// the device's thread keeps its own place in the samples, and is the only one to ask for them: without a device nothing is decoded.
/// </summary>
/// <param name="fromSeconds">Where in the sound it begins; below 0 it waits first.</param>
/// <param name="pan">Where it is heard, from −1, left, to 1, right.</param>
internal sealed class Voice(SoundClip sound, float volume, bool loops, double fromSeconds, float pan, Variation variation)
{
    /// <summary>The volume takes at least this long from full to silent, so that neither a stop nor a fade clicks.</summary>
    public const float MinFadeSeconds = 0.008f;

    /// <summary>What lies above about 1.3 kHz is treble: the share of the way that a duller copy of the sound goes in a frame.</summary>
    private const float Dullness = 0.17f;

    // Seconds after which the walls answer: the two sides differ, and both are too short for an echo.
    private const double LeftWall = 0.0113;
    private const double RightWall = 0.0171;

    /// <summary>The curve between two frames looks at fewer than this many frames ahead of the place, which itself is rounded.</summary>
    private const int Reach = 4;

    // Written by the game, read by the device.
    private volatile float volume = volume * variation.Volume;
    private volatile bool loops = loops;
    private volatile bool isPaused;
    private volatile bool isStopped;
    private volatile float fadeSeconds = MinFadeSeconds;

    // The game's.
    private readonly double createdAt = Time.Unscaled;
    private double startedAt = Time.Unscaled - fromSeconds / variation.Speed;
    private double pausedAt;

    // The device's. A sound that is taken up in its middle swells, so as not to click.
    private volatile SampleFeed? feed;
    private bool wasHeard;
    private double position = fromSeconds * sound.Rate;
    private float heardVolume = fromSeconds > 0 ? 0 : volume * variation.Volume;
    private readonly float decayPerFrame = MathF.Pow(variation.FadePerSecond, 1f / Mixer.Rate);
    private float decay = 1;
    private Side left = new(pan: -pan);
    private Side right = new(pan);

    public float Volume
    {
        set => volume = value * variation.Volume;
    }

    public bool Loops
    {
        set
        {
            // A loop that is let go plays its present turn to the end, and a sound that is over does not come back as a loop.
            if (loops)
                startedAt += (Elapsed - Elapsed % sound.Seconds) / variation.Speed;
            if (!IsOver)
                loops = value;
        }
    }

    public bool IsPaused
    {
        get => isPaused;
        set
        {
            if (value == isPaused)
                return;
            if (value)
                pausedAt = Time.Unscaled;
            else
                startedAt += Time.Unscaled - pausedAt;
            isPaused = value;
        }
    }

    public bool IsOver => isStopped || (!loops && Elapsed >= sound.Seconds);

    /// <summary>How many seconds of the sound are over; a loop counts anew in each turn.</summary>
    public double Place => loops ? Elapsed % sound.Seconds : Math.Min(Elapsed, sound.Seconds);

    private SampleFeed Feed => feed ??= sound.Open(variation.Take, FirstFrame, () => !isStopped);

    private int FirstFrame => Math.Clamp((int)(fromSeconds * sound.Rate), 0, sound.Frames - 1);

    /// <summary>How far into the sound it is.</summary>
    private double Elapsed => ((isPaused ? pausedAt : Time.Unscaled) - startedAt) * variation.Speed;

    /// <summary>Whether it began in this very frame, in the same way.</summary>
    public bool IsJustBegun(SoundClip? other, double from) =>
        !isStopped && other == sound && from == fromSeconds && createdAt == Time.Unscaled;

    /// <summary>It is over for the game at once, and leaves the ear within these seconds.</summary>
    public void Stop(float seconds)
    {
        if (!isStopped && feed?.Work.Exception is { } failure)
            Log.Error(failure, sound.Name);
        fadeSeconds = Math.Max(seconds, MinFadeSeconds);
        isStopped = true;
    }

    /// <summary>Waits until all of it is decoded.</summary>
    public void AwaitSamples() => Feed.Work.Wait();

    /// <summary>Adds the next stereo frames to the output.</summary>
    /// <returns>Whether there is more to come.</returns>
    public bool MixInto(Span<float> output)
    {
        bool isSilenced = isPaused || isStopped;
        if (isSilenced && !wasHeard)
            return !isStopped;
        float targetVolume = isSilenced ? 0 : volume;
        float volumeStep = 1 / (fadeSeconds * Mixer.Rate);
        double stride = (double)sound.Rate / Mixer.Rate * variation.Speed;
        SampleFeed samples = Feed;
        int frames = sound.Frames;

        // Music waits for its decoder, which is soon ahead.
        samples.MoveTo((int)position);
        if (!samples.IsReady((int)(stride * output.Length / Mixer.Channels) + Reach))
            return !isStopped;

        for (int i = 0; i + 1 < output.Length; i += Mixer.Channels)
        {
            if (isSilenced && heardVolume == 0)
                break;
            if (position >= frames && !loops)
                return false;
            if (position >= frames)
            {
                position %= frames;
                decay = 1;
            }
            if (position >= 0)
            {
                heardVolume += Math.Clamp(targetVolume - heardVolume, -volumeStep, volumeStep);
                MixFrameInto(output.Slice(i, Mixer.Channels), samples, frames);
            }
            position += stride;
        }
        return !(isStopped && heardVolume == 0);
    }

    private void MixFrameInto(Span<float> output, SampleFeed samples, int frames)
    {
        wasHeard = true;
        decay *= decayPerFrame;
        float first = Interpolate(samples, frames, 0);
        float second = sound.Channels > 1 ? Interpolate(samples, frames, 1) : first;
        if (variation.Walls > 0)
        {
            first += variation.Walls * Delayed(samples, frames, LeftWall);
            second += variation.Walls * Delayed(samples, frames, RightWall);
        }
        output[0] += left.Filter(first, variation.Treble) * heardVolume * decay;
        output[1] += right.Filter(second, variation.Treble) * heardVolume * decay;
    }

    /// <summary>The channel's value at the present place, on a cubic curve through the four samples around it.</summary>
    private float Interpolate(SampleFeed samples, int frames, int channel)
    {
        int frame = (int)position;
        float t = (float)(position - frame);
        float a = At(samples, frames, frame - 1, channel);
        float b = At(samples, frames, frame, channel);
        float c = At(samples, frames, frame + 1, channel);
        float d = At(samples, frames, frame + 2, channel);
        return (b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)))) / short.MaxValue;
    }

    /// <summary>The first channel's value so many seconds ago; a straight line will do for an answer this soft.</summary>
    private float Delayed(SampleFeed samples, int frames, double seconds)
    {
        double then = position - seconds * sound.Rate;
        int frame = (int)Math.Floor(then);
        return float.Lerp(At(samples, frames, frame, 0), At(samples, frames, frame + 1, 0), (float)(then - frame)) / short.MaxValue;
    }

    private short At(SampleFeed samples, int frames, int frame, int channel)
    {
        if (frame < 0 || frame >= frames)
            frame = loops ? (frame % frames + frames) % frames : Math.Clamp(frame, 0, frames - 1);
        return samples.At(frame, channel);
    }

    /// <summary>One speaker. A sound in the middle has its own strength on both, and keeps its power as it moves aside.</summary>
    private struct Side(float pan)
    {
        private readonly float strength = MathF.Sqrt(1 + pan);
        private float dull;

        public float Filter(float sample, float treble)
        {
            dull += (sample - dull) * Dullness;
            return (dull + (sample - dull) * treble) * strength;
        }
    }
}
