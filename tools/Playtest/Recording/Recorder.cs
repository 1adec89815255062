using Harborbite.Engine.Audio;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Recording;

/// <summary>Takes down what a game sounds like, frame by frame, and how often each sound begins.</summary>
public sealed class Recorder : IDisposable
{
    private readonly GameDriver game;
    private readonly Mixer mixer = Session.Get<Mixer>();
    private readonly float[] frame = new float[(int)(Mixer.Rate * GameDriver.FrameSeconds) * Mixer.Channels];
    private readonly List<short> samples = [];
    private readonly Dictionary<string, int> starts = [];
    private string scene = "";

    public Recorder(GameDriver game)
    {
        this.game = game;
        game.PlayFrame = PlayFrame;
        mixer.Started += Count;
    }

    public event Action<string>? SceneChanged;

    public double Seconds => (double)samples.Count / Mixer.Channels / Mixer.Rate;

    /// <summary>The sounds by how often they began, the most frequent first.</summary>
    public IEnumerable<KeyValuePair<string, int>> Starts => starts.OrderByDescending(sound => sound.Value);

    public void Save(string file) => File.WriteAllBytes(file, SoundClip.Encode(Mixer.Rate, Mixer.Channels, [.. samples]));

    public void Dispose()
    {
        game.PlayFrame = null;
        mixer.Started -= Count;
    }

    private void Count(SoundClip sound) => starts[sound.Name] = starts.GetValueOrDefault(sound.Name) + 1;

    private void PlayFrame()
    {
        game.App.Step(GameDriver.FrameSeconds);
        mixer.AwaitSamples();
        mixer.Read(frame);
        samples.AddRange(frame.Select(sample => (short)(sample * short.MaxValue)));
        if (scene != game.SceneName)
            SceneChanged?.Invoke(scene = game.SceneName);
    }
}
