using System.Xml.Linq;

namespace Harborbite.Content.Art;

/// <summary>One of the pictures that a source file gives: its name and its finished SVG.</summary>
internal sealed record Variant(string Name, XElement Svg);
