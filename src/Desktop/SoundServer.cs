using System.Runtime.InteropServices;
using Harborbite.Engine.Audio;

namespace Harborbite.Desktop;

/// <summary>
/// Plays the mixer through Linux's sound server, PulseAudio or PipeWire, and waits for an output whenever there is none. SDL would crash
/// when the server's last output goes.
/// </summary>
internal sealed unsafe partial class SoundServer(Mixer mixer)
{
    private const string Library = "libpulse-simple.so.0";
    private const int ChunkSamples = 512 * Mixer.Channels;
    private const int ChunksAhead = 4;
    private const int Playback = 1;
    private const int LittleEndianFloats = 5;
    private const int NoSuchThing = 5;

    /// <summary>How long to wait before an output is looked for again.</summary>
    private static readonly TimeSpan retryDelay = TimeSpan.FromSeconds(2);

    private readonly ManualResetEventSlim ending = new();
    private Thread? player;
    private nint stream;

    /// <summary>Whether there is a server that has an output now.</summary>
    public bool HasOutput => stream != 0;

    /// <summary>False where no server runs.</summary>
    public bool TryStart()
    {
        if (!NativeLibrary.TryLoad(Library, out _))
            return false;
        stream = Open(out int error);
        if (stream == 0 && error != NoSuchThing)
            return false;
        player = new Thread(Play) { IsBackground = true };
        player.Start();
        return true;
    }

    /// <summary>Answers whether it ended in time: an output may hang.</summary>
    public bool TryEnd(TimeSpan time)
    {
        ending.Set();
        return player?.Join(time) ?? true;
    }

    private static nint Open(out int error)
    {
        var format = new SampleFormat(LittleEndianFloats, Mixer.Rate, Mixer.Channels);
        uint ahead = ChunksAhead * ChunkSamples * sizeof(float);
        var buffer = new BufferSizes(uint.MaxValue, ahead, uint.MaxValue, uint.MaxValue, uint.MaxValue);
        return pa_simple_new(null, GameWindow.Title, Playback, null, GameWindow.Title, format, 0, buffer, out error);
    }

    private void Play()
    {
        float* samples = stackalloc float[ChunkSamples];

        while (!ending.IsSet)
        {
            if (stream == 0)
                stream = Open(out _);
            if (stream == 0)
                ending.Wait(retryDelay);
            else
                PlayChunk(samples);
        }

        // The server drops what it has not played yet. By then that is the silence into which the mixer has faded.
        for (int i = 0; i < ChunksAhead; i++)
        {
            if (stream != 0)
                PlayChunk(samples);
        }

        Close();
    }

    private void PlayChunk(float* samples)
    {
        mixer.Read(new Span<float>(samples, ChunkSamples));
        if (pa_simple_write(stream, samples, ChunkSamples * sizeof(float), out _) < 0)
            Close();
    }

    private void Close()
    {
        if (stream != 0)
            pa_simple_free(stream);
        stream = 0;
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_simple_new(
        string? server, string program, int direction, string? device, string name, in SampleFormat format, nint channels,
        in BufferSizes buffer, out int error);

    [LibraryImport(Library)]
    private static partial int pa_simple_write(nint stream, float* samples, nint bytes, out int error);

    [LibraryImport(Library)]
    private static partial void pa_simple_free(nint stream);

    private readonly record struct SampleFormat(int Format, uint Rate, byte Channels);

    private readonly record struct BufferSizes(uint Max, uint Ahead, uint BeforeStart, uint MinRequest, uint Recorded);
}
