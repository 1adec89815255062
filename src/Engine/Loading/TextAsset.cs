using System.Text;

namespace Harborbite.Engine.Loading;

/// <summary>A text out of a bundle. Two with the same path and content are equal.</summary>
public sealed record TextAsset(string Path, byte[] Data) : IAsset<TextAsset>
{
    public static string Kind => "text";

    /// <summary>Made anew for each call, on the thread that wants it.</summary>
    public string Text => Encoding.UTF8.GetString(Data);

    public static TextAsset Decode(string path, byte[] data) => new(path, data);

    public bool Equals(TextAsset? other) => other is not null && Path == other.Path && Data.AsSpan().SequenceEqual(other.Data);

    public override int GetHashCode() => Path.GetHashCode();
}
