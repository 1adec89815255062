namespace Harborbite.Engine.Audio;

/// <summary>
/// The samples of one playing: an effect's are there at once, those of music come from a decoder on another thread, which stays a little
/// ahead of the ear. So a long piece begins at once wherever it is taken up, and takes no more memory than a short one.
/// </summary>
internal sealed class SampleFeed
{
    // Seconds that the decoder is ahead at least, and those that it then does in one go.
    private const int MinAhead = 10;
    private const int Stretch = 20;

    /// <summary>Music lies in pages of two to this power of frames, some eight seconds; only those round the ear are kept.</summary>
    private const int PageBits = 18;
    private const int PageFrames = 1 << PageBits;
    private const int MaxPages = 7;

    private readonly short[]?[] pages;
    private readonly Queue<int> usedPages = [];
    private readonly int channels;
    private readonly MusicFile? music;
    private readonly Func<bool> isWanted = () => true;
    private readonly IEnumerator<ArraySegment<short>>? decoding;

    /// <summary>The decoder's next frame in the loop, and how many it has done in all turns.</summary>
    private int nextFrame;
    private long readyFrames;

    // The frame of the loop that is heard now, and how many were heard before this turn's first.
    private int heardFrame;
    private long heardBefore;

    public SampleFeed(short[] all, int channels)
    {
        pages = [all];
        this.channels = channels;
    }

    /// <param name="first">The frame at which the music is taken up.</param>
    /// <param name="isWanted">Asked on the decoder's thread, which gives up at the first no.</param>
    public SampleFeed(MusicFile music, int first, Func<bool> isWanted)
    {
        this.music = music;
        this.isWanted = isWanted;
        channels = MusicFile.Channels;
        nextFrame = first;
        heardFrame = first;
        heardBefore = -first;
        pages = new short[]?[(music.Frames >> PageBits) + 1];
        decoding = music.Play(first).GetEnumerator();
        Work = Task.Run(DecodeOn);
    }

    public Task Work { get; private set; } = Task.CompletedTask;

    /// <summary>A frame's value; silence if it is not ready, or long past.</summary>
    public short At(int frame, int channel)
    {
        if (music is null)
            return pages[0]![frame * channels + channel];
        return pages[frame >> PageBits] is { } page ? page[(frame & (PageFrames - 1)) * channels + channel] : default;
    }

    /// <summary>Whether so many frames are ready, from the one that is heard now.</summary>
    public bool IsReady(int frames) => music is null || Volatile.Read(ref readyFrames) >= heardBefore + heardFrame + frames;

    /// <summary>Notes which frame is heard now, and lets the decoder go on if it is no longer far enough ahead.</summary>
    public void MoveTo(int frame)
    {
        if (music is null)
            return;
        frame = Math.Max(frame, 0);
        if (frame < heardFrame)
            heardBefore += music.Frames;
        heardFrame = frame;
        if (!IsReady(MinAhead * music.Rate) && Work.IsCompletedSuccessfully && isWanted())
            Work = Task.Run(DecodeOn);
    }

    private void DecodeOn()
    {
        long end = readyFrames + Stretch * music!.Rate;
        while (readyFrames < end && isWanted() && decoding!.MoveNext())
            Store(decoding.Current, music.Frames);
    }

    private void Store(ArraySegment<short> samples, int framesInLoop)
    {
        while (samples.Count > 0)
        {
            int inPage = nextFrame & (PageFrames - 1);
            int count = Math.Min(samples.Count, (PageFrames - inPage) * channels);
            samples[..count].CopyTo(GetOrAddPage(nextFrame), inPage * channels);
            samples = samples[count..];
            nextFrame = (nextFrame + count / channels) % framesInLoop;
            Volatile.Write(ref readyFrames, readyFrames + count / channels);
        }
    }

    private short[] GetOrAddPage(int frame)
    {
        int number = frame >> PageBits;
        if (pages[number] is { } page)
            return page;
        usedPages.Enqueue(number);
        if (usedPages.Count > MaxPages)
            pages[usedPages.Dequeue()] = null;
        short[] added = new short[PageFrames * channels];
        pages[number] = added;
        return added;
    }
}
