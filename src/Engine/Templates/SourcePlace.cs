using System.Xml;
using System.Xml.Linq;

namespace Harborbite.Engine.Templates;

/// <summary>A line of a content file, for telling an author where a mistake is.</summary>
public readonly record struct SourcePlace(string File, int Line = 1)
{
    /// <summary>Where an element or attribute stands that was loaded with <see cref="LoadOptions.SetLineInfo"/>.</summary>
    public static SourcePlace Of(string file, XObject thing) => new(file, Math.Max(1, ((IXmlLineInfo)thing).LineNumber));

    public override string ToString() => $"{File}:{Line}";
}
