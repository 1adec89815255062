using System.Buffers.Binary;

namespace Harborbite.Engine.Audio;

/// <summary>What may change when a sound is played, so that it neither wears on the ear nor grates on the music.</summary>
/// <param name="Looseness">Semitones by which each playing may lie above or below its pitch.</param>
/// <param name="Key">
/// Semitones above C of the key that it is in. A sound that has one is a chime, which follows the key of the music: its file holds
/// <see cref="Takes"/> of equal length, one after the other, in keys round the octave.
/// </param>
/// <param name="IsLoop">Whether it is made to go on until it is stopped.</param>
/// <param name="OtherTakes">What is heard all the time has further takes beside its first, which take turns. A chime has none.</param>
public readonly record struct SoundTraits(float Looseness, int? Key = null, bool IsLoop = false, int OtherTakes = 0)
{
    private const int Octave = 12;

    /// <summary>Semitones between two takes of a chime, so that none is ever played more than one semitone off its own pitch.</summary>
    private const int TakeStep = 3;

    /// <summary>A chime goes down by no more than this to follow the music; from there on the way up is shorter.</summary>
    private const int MinShift = -5;

    private const int ValueCount = 3;

    public int Takes => Key is null ? 1 + OtherTakes : Octave / TakeStep;

    /// <summary>In a WAV file they are a chunk of this name, which other programs skip.</summary>
    internal static ReadOnlySpan<byte> ChunkName => "ways"u8;

    /// <summary>The semitones by which a chime's take lies above what is written.</summary>
    public static int ShiftOf(int take) => MinShift + 1 + take * TakeStep;

    /// <summary>The take that is nearest to a key of the music, and the semitones that are left.</summary>
    internal (int Take, int Semitones) TakeFor(int musicKey)
    {
        if (Key is not { } key)
            return (0, 0);
        int shift = ((musicKey - key - MinShift) % Octave + Octave) % Octave;
        return (shift / TakeStep, shift % TakeStep - 1);
    }

    /// <summary>A sound without a key has the number of its takes in the key's place, below 0.</summary>
    internal byte[] Encode()
    {
        byte[] chunk = new byte[ChunkName.Length + (1 + ValueCount) * sizeof(int)];
        ChunkName.CopyTo(chunk);
        Span<byte> rest = chunk.AsSpan(ChunkName.Length);
        BinaryPrimitives.WriteInt32LittleEndian(rest, ValueCount * sizeof(int));
        BinaryPrimitives.WriteSingleLittleEndian(rest[sizeof(int)..], Looseness);
        BinaryPrimitives.WriteInt32LittleEndian(rest[(2 * sizeof(int))..], Key ?? -Takes);
        BinaryPrimitives.WriteInt32LittleEndian(rest[(3 * sizeof(int))..], IsLoop ? 1 : 0);
        return chunk;
    }

    /// <summary>Those in what follows a file's samples, if any.</summary>
    internal static SoundTraits Decode(ReadOnlySpan<byte> rest)
    {
        if (!rest.StartsWith(ChunkName))
            return default;
        ReadOnlySpan<byte> values = rest[(ChunkName.Length + sizeof(int))..];
        int key = BinaryPrimitives.ReadInt32LittleEndian(values[sizeof(int)..]);
        bool isLoop = BinaryPrimitives.ReadInt32LittleEndian(values[(2 * sizeof(int))..]) != 0;
        float looseness = BinaryPrimitives.ReadSingleLittleEndian(values);
        return key < 0 ? new SoundTraits(looseness, null, isLoop, -key - 1) : new SoundTraits(looseness, key, isLoop);
    }
}
