using Harborbite.Engine.Audio;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Recording;

/// <summary>Takes down what a game sounds like, frame by frame, and when each sound begins.</summary>
public sealed class Recorder : IDisposable
{
    /// <summary>For so long the ear remembers a noise, and knows the same take again.</summary>
    public const double MemorySeconds = 3;

    private readonly GameDriver game;
    private readonly Mixer mixer = Session.Get<Mixer>();
    private readonly float[] frame = new float[(int)(Mixer.Rate * GameDriver.FrameSeconds) * Mixer.Channels];
    private readonly List<short> samples = [];
    private readonly List<(SoundClip Sound, double Seconds)> starts = [];
    private string scene = "";

    public Recorder(GameDriver game)
    {
        this.game = game;
        game.PlayFrame = PlayFrame;
        mixer.Started += Begin;
    }

    public event Action<string>? SceneChanged;

    public double Seconds => (double)samples.Count / Mixer.Channels / Mixer.Rate;

    /// <summary>The sounds, the most frequent first.</summary>
    public IEnumerable<HeardSound> Heard => starts
        .GroupBy(start => start.Sound.Name, (name, of) => Summarise(name, [.. of]))
        .OrderByDescending(sound => sound.Starts);

    public void Save(string file) => File.WriteAllBytes(file, SoundClip.Encode(Mixer.Rate, Mixer.Channels, [.. samples]));

    public void Dispose()
    {
        game.PlayFrame = null;
        mixer.Started -= Begin;
    }

    // Takes take turns, so the same one was last heard as many starts ago as there are takes. Loops and chimes are meant to be known.
    private static HeardSound Summarise(string name, (SoundClip Sound, double Seconds)[] starts)
    {
        SoundTraits traits = starts[0].Sound.Traits;
        int takes = 1 + traits.OtherTakes;
        int again = traits.IsLoop || traits.Key is not null
            ? 0
            : starts.Skip(takes).Zip(starts).Count(pair => pair.First.Seconds - pair.Second.Seconds < MemorySeconds);
        return new HeardSound(name, starts.Length, again);
    }

    private void Begin(SoundClip sound) => starts.Add((sound, Seconds));

    private void PlayFrame()
    {
        game.App.Step(GameDriver.FrameSeconds);
        mixer.AwaitSamples();
        mixer.Read(frame);
        samples.AddRange(frame.Select(sample => (short)(sample * short.MaxValue)));
        if (scene == game.SceneName)
            return;
        scene = game.SceneName;
        SceneChanged?.Invoke(scene);
    }
}

/// <summary>What a recording heard of one sound.</summary>
/// <param name="Again">How many of its starts repeated a take that was still in the ear.</param>
public readonly record struct HeardSound(string Name, int Starts, int Again);
