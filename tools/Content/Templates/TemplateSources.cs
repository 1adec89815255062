using System.Xml.Linq;

namespace Harborbite.Content.Templates;

/// <summary>The XML of a template or scene under its asset path, and the file to blame for its mistakes.</summary>
public sealed record TemplateSource(string Path, XElement Xml, string File);

/// <summary>All templates and scenes of a run. A step that generates one adds it here, before <see cref="Stage.Assembly"/>.</summary>
public sealed class TemplateSources : List<TemplateSource>;
