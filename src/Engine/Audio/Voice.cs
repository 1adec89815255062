namespace Harborbite.Engine.Audio;

/// <summary>
/// One playing of a sound. The game asks its own clock whether it still plays, so a run is the same with or without a device;
/// the device's thread keeps its own place in the samples, and is the only one to ask for them: without a device nothing is decoded.
/// </summary>
/// <param name="fromSeconds">Where in the sound it begins; below 0 it waits first.</param>
/// <param name="pan">Where it is heard, from −1, left, to 1, right.</param>
internal sealed class Voice(SoundClip sound, float volume, bool loops, double fromSeconds, float pan, Manner manner)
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
    private volatile float volume = volume * manner.Volume;
    private volatile bool loops = loops;
    private volatile bool isPaused;
    private volatile bool isStopped;
    private volatile float fadeSeconds = MinFadeSeconds;

    // The game's.
    private readonly double bornAt = Time.Unscaled;
    private double startedAt = Time.Unscaled - fromSeconds / manner.Speed;
    private double pausedAt;

    // The device's. A sound that is taken up in its middle swells, so as not to click.
    private volatile SampleFeed? feed;
    private bool wasHeard;
    private double place = fromSeconds * sound.Rate;
    private float heardVolume = fromSeconds > 0 ? 0 : volume * manner.Volume;
    private readonly float fade = MathF.Pow(manner.FadePerSecond, 1f / Mixer.Rate);
    private float ringing = 1;
    private Side left = new(pan: -pan);
    private Side right = new(pan);

    public float Volume
    {
        set => volume = value * manner.Volume;
    }

    public bool Loops
    {
        set
        {
            // A loop that is let go plays its present turn to the end, and a sound that is over does not come back as a loop.
            if (loops)
                startedAt += (Elapsed - Elapsed % sound.Seconds) / manner.Speed;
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

    private SampleFeed Feed => feed ??= sound.Open(manner.Take, FirstFrame, () => !isStopped);

    private int FirstFrame => Math.Clamp((int)(fromSeconds * sound.Rate), 0, sound.Frames - 1);

    /// <summary>How far into the sound it is.</summary>
    private double Elapsed => ((isPaused ? pausedAt : Time.Unscaled) - startedAt) * manner.Speed;

    /// <summary>Whether it began in this very frame, in the same way.</summary>
    public bool IsJustBegun(SoundClip? other, double from) =>
        !isStopped && other == sound && from == fromSeconds && bornAt == Time.Unscaled;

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
        bool isHushed = isPaused || isStopped;
        if (isHushed && !wasHeard)
            return !isStopped;
        float wanted = isHushed ? 0 : volume;
        float volumeStep = 1 / (fadeSeconds * Mixer.Rate);
        double stride = (double)sound.Rate / Mixer.Rate * manner.Speed;
        SampleFeed samples = Feed;
        int frames = sound.Frames;

        // Music waits for its decoder, which is soon ahead.
        if (!samples.IsReady((int)place, (int)(stride * output.Length / Mixer.Channels) + Reach))
            return !isStopped;

        for (int i = 0; i + 1 < output.Length && !(isHushed && heardVolume == 0); i += 2)
        {
            if (place >= frames && !loops)
                return false;
            if (place >= frames)
            {
                place = place % frames;
                ringing = 1;
            }
            if (place < 0)
            {
                place += stride;
                continue;
            }
            wasHeard = true;
            heardVolume += Math.Clamp(wanted - heardVolume, -volumeStep, volumeStep);
            ringing *= fade;
            float first = Between(samples, frames, 0);
            float second = sound.Channels > 1 ? Between(samples, frames, 1) : first;
            if (manner.Walls > 0)
            {
                first += manner.Walls * Earlier(samples, frames, LeftWall);
                second += manner.Walls * Earlier(samples, frames, RightWall);
            }
            output[i] += left.Hear(first, manner.Treble) * heardVolume * ringing;
            output[i + 1] += right.Hear(second, manner.Treble) * heardVolume * ringing;
            place += stride;
        }
        return !(isStopped && heardVolume == 0);
    }

    /// <summary>The channel's value at the present place, on a cubic curve through the four samples around it.</summary>
    private float Between(SampleFeed samples, int frames, int channel)
    {
        int frame = (int)place;
        float t = (float)(place - frame);
        float a = At(samples, frames, frame - 1, channel);
        float b = At(samples, frames, frame, channel);
        float c = At(samples, frames, frame + 1, channel);
        float d = At(samples, frames, frame + 2, channel);
        return (b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)))) / short.MaxValue;
    }

    /// <summary>The first channel's value so many seconds ago; a straight line will do for an answer this soft.</summary>
    private float Earlier(SampleFeed samples, int frames, double seconds)
    {
        double then = place - seconds * sound.Rate;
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

        public float Hear(float sample, float treble)
        {
            dull += (sample - dull) * Dullness;
            return (dull + (sample - dull) * treble) * strength;
        }
    }
}
