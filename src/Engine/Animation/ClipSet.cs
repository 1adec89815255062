using System.Text.Json;
using System.Text.Json.Serialization;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Animation;

/// <summary>Clips that move the same targets.</summary>
public abstract record ClipLibrary
{
    private const string Digits = "0123456789";

    [ProcessWide("Settings that never change, and facts about types.")]
    private static readonly JsonSerializerOptions format =
        new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    /// <summary>In the order in which they are written.</summary>
    public Clip[] Clips { get; init; } = [];

    /// <summary>The clip of that name, or else of its stem: "work2_3" falls back to "work2" and "work", "2pour" to "pour".</summary>
    public Clip? Find(ReadOnlySpan<char> name)
    {
        if (name.IsEmpty)
            return null;
        foreach (Clip clip in Clips)
        {
            if (name.SequenceEqual(clip.Name))
                return clip;
        }
        ReadOnlySpan<char> stem = char.IsAsciiDigit(name[^1]) ? name.TrimEnd(Digits).TrimEnd('_') : name.TrimStart(Digits);
        return stem.Length < name.Length ? Find(stem) : null;
    }

    public byte[] Encode() => JsonSerializer.SerializeToUtf8Bytes(this, GetType(), format);

    private protected static T Decode<T>(byte[] data) => JsonSerializer.Deserialize<T>(data, format)!;
}

/// <summary>The clips of a <see cref="ClipPlayer"/>. The first is the one that it begins with.</summary>
/// <param name="Paths">The objects that the tracks move, from the player's own.</param>
/// <param name="Pictures">The sprites that the tracks show.</param>
public sealed record ClipSet(string[] Paths, string[] Pictures) : ClipLibrary, IAsset<ClipSet>
{
    public static string Kind => "clips";

    public static ClipSet Decode(string path, byte[] data) => Decode<ClipSet>(data);
}
