using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Audio;

/// <summary>A sound effect, stored as a plain 16-bit WAV file of one or two channels, or a piece of music in a MusicFile.</summary>
public sealed class SoundClip : IAsset<SoundClip>
{
    private const int HeaderLength = 44;
    private const int DataLengthOffset = HeaderLength - sizeof(int);
    private const int FormatLength = 16;
    private const int ChannelsOffset = 22;
    private const int RateOffset = 24;
    private const short PlainSamples = 1;
    private const short Bits = 16;

    /// <summary>Of an effect.</summary>
    private readonly short[][] takes = [];
    private readonly MusicFile? music;

    private SoundClip(string name, int channels, int rate, ReadOnlySpan<short> samples, SoundTraits traits = default)
    {
        Name = name;
        Channels = channels;
        Rate = rate;
        Frames = samples.Length / channels / traits.Takes;
        Traits = traits;
        takes = new short[traits.Takes][];
        for (int take = 0; take < takes.Length; take++)
            takes[take] = samples.Slice(take * Frames * channels, Frames * channels).ToArray();
    }

    private SoundClip(string name, MusicFile file)
    {
        Name = name;
        Channels = MusicFile.Channels;
        Rate = file.Rate;
        Frames = file.Frames;
        Entries = file.Entries;
        music = file;
        Traits = new SoundTraits(Looseness: 0, file.Key, IsLoop: true);
    }

    public static string Kind => "sound";

    /// <summary>The last part of its path.</summary>
    public string Name { get; }

    public int Channels { get; }

    /// <summary>Frames a second.</summary>
    public int Rate { get; }

    public int Frames { get; }

    public double Seconds => (double)Frames / Rate;

    /// <summary>The seconds at which it may be taken up, beginning with 0.</summary>
    public IReadOnlyList<double> Entries { get; } = [0];

    public SoundTraits Traits { get; }

    public bool IsMusic => music is not null;

    /// <summary>A file that is neither kind, or is damaged, gives a second of silence.</summary>
    public static SoundClip Decode(string path, byte[] data)
    {
        string name = Path.GetFileNameWithoutExtension(path);
        if (MusicFile.TryRead(data) is { } file)
            return new SoundClip(name, file);
        if (data.Length > HeaderLength && data.AsSpan().StartsWith("RIFF"u8))
        {
            int end = Math.Min(data.Length, HeaderLength + BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(DataLengthOffset)));
            return new SoundClip(
                name,
                BinaryPrimitives.ReadInt16LittleEndian(data.AsSpan(ChannelsOffset)),
                BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(RateOffset)),
                MemoryMarshal.Cast<byte, short>(data.AsSpan(HeaderLength..end)),
                SoundTraits.Decode(data.AsSpan(end)));
        }
        Log.Warning($"The sound \"{path}\" cannot be decoded, and stays silent.");
        return new SoundClip(name, channels: 1, Mixer.Rate, new short[Mixer.Rate]);
    }

    /// <summary>The WAV file for channels of equal length with samples from −1 to 1.</summary>
    public static byte[] Encode(int rate, params float[][] channels) => Encode(rate, traits: default, channels);

    public static byte[] Encode(int rate, SoundTraits traits, params float[][] channels)
    {
        short[] samples = new short[channels.Length * channels[0].Length];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(Math.Clamp(channels[i % channels.Length][i / channels.Length], -1, 1) * short.MaxValue);
        return Encode(rate, channels.Length, samples, traits);
    }

    /// <summary>The WAV file for frames that each have a sample for every channel.</summary>
    public static byte[] Encode(int rate, int channels, ReadOnlySpan<short> samples, SoundTraits traits = default)
    {
        int frameLength = channels * sizeof(short);
        int dataLength = samples.Length * sizeof(short);
        byte[] ending = traits == default ? [] : traits.Encode();
        byte[] file = new byte[HeaderLength + dataLength + ending.Length];
        using var writer = new BinaryWriter(new MemoryStream(file));
        writer.Write("RIFF"u8);
        writer.Write(file.Length - "RIFF"u8.Length - sizeof(int));
        writer.Write("WAVEfmt "u8);
        writer.Write(FormatLength);
        writer.Write(PlainSamples);
        writer.Write((short)channels);
        writer.Write(rate);
        writer.Write(rate * frameLength);
        writer.Write((short)frameLength);
        writer.Write(Bits);
        writer.Write("data"u8);
        writer.Write(dataLength);
        MemoryMarshal.AsBytes(samples).CopyTo(file.AsSpan(HeaderLength));
        ending.CopyTo(file, HeaderLength + dataLength);
        return file;
    }

    /// <summary>Every sample, frame by frame; of a chime those of the take nearest to C. For music this takes seconds.</summary>
    public ReadOnlySpan<short> ReadAll()
    {
        if (music is null)
            return takes[Traits.TakeFor(musicKey: 0).Take];
        short[] samples = new short[Frames * Channels];
        int count = 0;
        foreach (ArraySegment<short> part in music.Play(first: 0))
        {
            if (count >= samples.Length)
                break;
            part.CopyTo(samples, count);
            count += part.Count;
        }
        return samples;
    }

    /// <summary>Music is decoded anew for every feed, so its samples go when their playing is over.</summary>
    internal SampleFeed Open(int take, int first, Func<bool> isWanted) =>
        music is null ? new SampleFeed(takes[take], Channels) : new SampleFeed(music, first, isWanted);
}
