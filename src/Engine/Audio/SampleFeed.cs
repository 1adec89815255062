namespace Harborbite.Engine.Audio;

/// <summary>The samples of one playing: an effect's are there at once, those of music come from a decoder on another thread.</summary>
internal sealed class SampleFeed
{
    private volatile short[] samples = [];
    private volatile int readyCount;

    public SampleFeed(short[] all) => (samples, readyCount) = (all, all.Length);

    /// <param name="isWanted">Asked on the decoder's thread, which gives up at the first no.</param>
    public SampleFeed(MusicFile music, Func<bool> isWanted) => Work = Task.Run(() =>
    {
        samples = new short[music.Frames * MusicFile.Channels];
        foreach (int count in music.DecodeInto(samples).TakeWhile(_ => isWanted()))
            readyCount = count;
    });

    public Task Work { get; } = Task.CompletedTask;

    /// <summary>From the first frame on, each frame with a sample for every channel.</summary>
    public ReadOnlySpan<short> Ready => readyCount is > 0 and var count ? samples.AsSpan(0, count) : [];
}
