using System.Security.Cryptography;
using Concentus;
using Concentus.Enums;

namespace Harborbite.Engine.Audio;

/// <summary>A stereo loop, compressed with Opus: a mark, a checksum of the rest, the loop's measures, and the codec's packets.</summary>
public sealed class MusicFile
{
    public const int Channels = 2;

    /// <summary>
    /// The codec knows only a few rates. It is told this one whatever the music's own, which spares resampling there and back.
    /// </summary>
    private const int CodecRate = 48_000;
    private const int CodecBitrate = 128_000;
    private const int CodecEffort = 5;
    private const int PacketFrames = 960;
    private const int MaxPacketSize = 1275;

    /// <summary>The packets begin with this much of the loop's end, so that the codec is in its stride at the loop's start.</summary>
    private const int RunUpFrames = 4 * PacketFrames;

    /// <summary>A decoder that begins in the middle is right after this many packets.</summary>
    private const int WarmUpPackets = 12;

    /// <summary>Over this many frames the loop's end fades into the run-up, which leads into the start without a step.</summary>
    private const int SeamFrames = PacketFrames;

    private readonly byte[] file;
    private readonly int firstPacket;

    /// <summary>What the decoder gives before the loop's first frame: the run-up and the codec's own delay.</summary>
    private readonly int leadFrames;

    static MusicFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    private MusicFile(byte[] file)
    {
        this.file = file;
        using BinaryReader reader = ReadFrom(BodyOffset);
        Rate = reader.ReadInt32();
        Frames = reader.ReadInt32();
        leadFrames = reader.ReadInt32();
        Key = reader.ReadInt32();
        Entries = [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadDouble())];
        firstPacket = (int)reader.BaseStream.Position;
    }

    public int Rate { get; }

    public int Frames { get; }

    /// <summary>Semitones above C of its key.</summary>
    public int Key { get; }

    /// <summary>The seconds at which it may be taken up.</summary>
    public IReadOnlyList<double> Entries { get; }

    private static ReadOnlySpan<byte> Mark => "LOOP"u8;

    private static int BodyOffset => Mark.Length + SHA256.HashSizeInBytes;

    /// <summary>Null for a damaged file or one of another kind. Nothing is decoded yet.</summary>
    public static MusicFile? TryRead(byte[] file)
    {
        if (file.Length <= BodyOffset)
            return null;
        ReadOnlySpan<byte> expectedSeal = Seal(file.AsSpan(BodyOffset));
        bool isWhole = file.AsSpan(0, BodyOffset).SequenceEqual(expectedSeal);
        return isWhole ? new MusicFile(file) : null;
    }

    /// <summary>The file for two channels of equal length with samples from −1 to 1.</summary>
    public static byte[] Encode(int rate, float[][] channels, IReadOnlyList<double> entries, int key = 0)
    {
        using IOpusEncoder encoder =
            OpusCodecFactory.CreateEncoder(CodecRate, Channels, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
        encoder.Bitrate = CodecBitrate;
        encoder.Complexity = CodecEffort;
        int frames = channels[0].Length;

        var body = new MemoryStream();
        using var writer = new BinaryWriter(body);
        writer.Write(rate);
        writer.Write(frames);
        writer.Write(RunUpFrames + encoder.Lookahead);
        writer.Write(key);
        writer.Write(entries.Count);
        foreach (double entry in entries)
            writer.Write(entry);

        float[] samples = new float[PacketFrames * Channels];
        byte[] packet = new byte[MaxPacketSize];
        for (int start = -RunUpFrames; start < frames + encoder.Lookahead; start += PacketFrames)
        {
            for (int i = 0; i < samples.Length; i++)
                samples[i] = channels[i % Channels][(frames + start + i / Channels) % frames];
            int length = encoder.Encode(samples, PacketFrames, packet, packet.Length);
            writer.Write((short)length);
            writer.Write(packet, 0, length);
        }
        byte[] written = body.ToArray();
        return [.. Seal(written), .. written];
    }

    /// <summary>Decodes the loop from a frame of it on, turn after turn. A part's samples are gone once the next is asked for.</summary>
    public IEnumerable<ArraySegment<short>> Play(int first)
    {
        short[] seam = DecodeSeam();
        int start = first;
        while (true)
        {
            foreach ((int packetStart, short[] samples) in Decode(start))
            {
                int from = Math.Max(start - packetStart, 0);
                int to = Math.Min(Frames - packetStart, PacketFrames);
                FadeIntoSeam(samples.AsSpan(0, Math.Max(0, to) * Channels), packetStart, seam);
                if (from < to)
                    yield return new ArraySegment<short>(samples, from * Channels, (to - from) * Channels);
            }
            start = 0;
        }
    }

    /// <summary>The last frames of the run-up.</summary>
    private short[] DecodeSeam()
    {
        List<short> runUp = [];
        foreach ((int packetStart, short[] samples) in Decode(0))
        {
            if (packetStart >= 0)
                break;
            runUp.AddRange(samples.Take(-packetStart * Channels));
        }
        return [.. runUp.TakeLast(SeamFrames * Channels)];
    }

    private void FadeIntoSeam(Span<short> samples, int packetStart, short[] seam)
    {
        int seamStart = (Frames - SeamFrames - packetStart) * Channels;
        for (int i = Math.Max(0, seamStart); i < samples.Length; i++)
        {
            int inSeam = i - seamStart;
            samples[i] = (short)float.Lerp(samples[i], seam[inSeam], (float)inSeam / seam.Length);
        }
    }

    /// <summary>
    /// The packets and the frames of the loop at which they begin. It starts a little before a frame, so that the codec is in its stride
    /// there.
    /// </summary>
    private IEnumerable<(int Start, short[] Samples)> Decode(int frame)
    {
        using IOpusDecoder decoder = OpusCodecFactory.CreateDecoder(CodecRate, Channels);
        using BinaryReader reader = ReadFrom(firstPacket);
        int skipped = Math.Max(0, (frame + leadFrames) / PacketFrames - WarmUpPackets);
        for (int i = 0; i < skipped; i++)
            reader.BaseStream.Seek(reader.ReadInt16(), SeekOrigin.Current);

        short[] samples = new short[PacketFrames * Channels];
        byte[] packet = new byte[MaxPacketSize];
        for (int start = skipped * PacketFrames - leadFrames; start < Frames; start += PacketFrames)
        {
            int length = reader.Read(packet, 0, reader.ReadInt16());
            decoder.Decode(packet.AsSpan(0, length), samples.AsSpan(), PacketFrames);
            yield return (start, samples);
        }
    }

    private static byte[] Seal(ReadOnlySpan<byte> body) => [.. Mark, .. SHA256.HashData(body)];

    private BinaryReader ReadFrom(int offset) => new(new MemoryStream(file) { Position = offset });
}
