using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Audio;

/// <summary>A sound effect or a piece of music, stored as a plain 16-bit WAV file of one or two channels.</summary>
public sealed class SoundClip : IAsset<SoundClip>
{
    private const int HeaderLength = 44;
    private const int FormatLength = 16;
    private const int ChannelsOffset = 22;
    private const int RateOffset = 24;
    private const short PlainSamples = 1;
    private const short Bits = 16;

    private readonly byte[] file;

    private SoundClip(string name, byte[] file)
    {
        this.file = file;
        Name = name;
        Channels = BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(ChannelsOffset));
        Rate = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(RateOffset));
    }

    public static string Kind => "sound";

    /// <summary>The last part of its path.</summary>
    public string Name { get; }

    public int Channels { get; }

    /// <summary>Frames a second.</summary>
    public int Rate { get; }

    public int Frames => Samples.Length / Channels;

    public double Seconds => (double)Frames / Rate;

    /// <summary>Frame after frame, each with a sample for every channel.</summary>
    public ReadOnlySpan<short> Samples => MemoryMarshal.Cast<byte, short>(file.AsSpan(HeaderLength));

    public static SoundClip Decode(string path, byte[] data) => data.Length > HeaderLength && data.AsSpan().StartsWith("RIFF"u8)
        ? new SoundClip(Path.GetFileNameWithoutExtension(path), data)
        : throw new InvalidDataException($"\"{path}\" is no sound.");

    /// <summary>The file for channels of equal length with samples from −1 to 1.</summary>
    public static byte[] Encode(int rate, params float[][] channels)
    {
        int frameLength = channels.Length * sizeof(short);
        int dataLength = channels[0].Length * frameLength;
        byte[] file = new byte[HeaderLength + dataLength];
        using var writer = new BinaryWriter(new MemoryStream(file));
        writer.Write("RIFF"u8);
        writer.Write(file.Length - "RIFF"u8.Length - sizeof(int));
        writer.Write("WAVEfmt "u8);
        writer.Write(FormatLength);
        writer.Write(PlainSamples);
        writer.Write((short)channels.Length);
        writer.Write(rate);
        writer.Write(rate * frameLength);
        writer.Write((short)frameLength);
        writer.Write(Bits);
        writer.Write("data"u8);
        writer.Write(dataLength);

        Span<short> samples = MemoryMarshal.Cast<byte, short>(file.AsSpan(HeaderLength));
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(Math.Clamp(channels[i % channels.Length][i / channels.Length], -1, 1) * short.MaxValue);
        return file;
    }
}
