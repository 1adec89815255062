namespace Harborbite.Engine.Audio;

/// <summary>
/// The samples of one playing: an effect's are there at once, those of music come from a decoder on another thread, which stays a little
/// ahead of the ear. So a long piece begins at once wherever it is taken up, and takes no more memory than what was heard of it.
/// </summary>
internal sealed class SampleFeed
{
    // Seconds that the decoder is ahead at least, and those that it then does in one go.
    private const int LeastAhead = 10;
    private const int Stretch = 20;

    private readonly short[] samples;
    private readonly MusicFile? music;
    private readonly int first;
    private readonly Func<bool> isWanted = () => true;
    private readonly IEnumerator<int>? decoding;
    private volatile int readyFrames;

    public SampleFeed(short[] all) => samples = all;

    /// <param name="first">The frame at which the music is taken up.</param>
    /// <param name="isWanted">Asked on the decoder's thread, which gives up at the first no.</param>
    public SampleFeed(MusicFile music, int first, Func<bool> isWanted)
    {
        (this.music, this.first, this.isWanted) = (music, first, isWanted);
        samples = new short[music.Frames * MusicFile.Channels];
        decoding = music.DecodeInto(samples, first).GetEnumerator();
        Work = Task.Run(DecodeOn);
    }

    public Task Work { get; private set; } = Task.CompletedTask;

    /// <summary>From the first frame on, each frame with a sample for every channel. Those that are not ready yet are silent.</summary>
    public ReadOnlySpan<short> Samples => samples;

    /// <summary>Whether the frames from a place on are ready. Only the ear may ask: its place tells the decoder when to go on.</summary>
    public bool IsReady(int place, int frames)
    {
        if (music is null)
            return true;
        int heard = (Math.Max(place, 0) - first + music.Frames) % music.Frames;
        if (readyFrames < Math.Min(music.Frames, heard + LeastAhead * music.Rate) && Work.IsCompletedSuccessfully && isWanted())
            Work = Task.Run(DecodeOn);
        return readyFrames >= Math.Min(music.Frames, heard + frames);
    }

    private void DecodeOn()
    {
        int end = readyFrames + Stretch * music!.Rate;
        while (readyFrames < end && isWanted() && decoding!.MoveNext())
            readyFrames = decoding.Current;
    }
}
