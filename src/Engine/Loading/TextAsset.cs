using System.Text;

namespace Harborbite.Engine.Loading;

/// <summary>A text out of a bundle.</summary>
public sealed record TextAsset(string Path, string Text) : IAsset<TextAsset>
{
    public static string Kind => "text";

    public static TextAsset Decode(string path, byte[] data) => new(path, Encoding.UTF8.GetString(data));
}
