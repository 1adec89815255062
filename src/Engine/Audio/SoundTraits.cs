using System.Buffers.Binary;

namespace Harborbite.Engine.Audio;

/// <summary>What may change when a sound is played, so that it neither wears on the ear nor grates on the music.</summary>
/// <param name="Looseness">Semitones by which each playing may lie above or below its pitch.</param>
/// <param name="Key">Semitones above C of the key that it is in; a sound that has one follows the key of the music.</param>
public readonly record struct SoundTraits(float Looseness, int? Key = null)
{
    private const int NoKey = -1;

    /// <summary>In a WAV file they are a chunk of this name, which other programs skip.</summary>
    internal static ReadOnlySpan<byte> ChunkName => "ways"u8;

    internal byte[] Encode()
    {
        byte[] chunk = new byte[ChunkName.Length + 3 * sizeof(int)];
        ChunkName.CopyTo(chunk);
        Span<byte> rest = chunk.AsSpan(ChunkName.Length);
        BinaryPrimitives.WriteInt32LittleEndian(rest, 2 * sizeof(int));
        BinaryPrimitives.WriteSingleLittleEndian(rest[sizeof(int)..], Looseness);
        BinaryPrimitives.WriteInt32LittleEndian(rest[(2 * sizeof(int))..], Key ?? NoKey);
        return chunk;
    }

    /// <summary>Those in what follows a file's samples, if any.</summary>
    internal static SoundTraits Decode(ReadOnlySpan<byte> rest)
    {
        if (!rest.StartsWith(ChunkName))
            return default;
        ReadOnlySpan<byte> values = rest[(ChunkName.Length + sizeof(int))..];
        int key = BinaryPrimitives.ReadInt32LittleEndian(values[sizeof(int)..]);
        return new SoundTraits(BinaryPrimitives.ReadSingleLittleEndian(values), key == NoKey ? null : key);
    }
}
