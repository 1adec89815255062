using System.Xml.Linq;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Templates;

/// <summary>The XML of a template or scene under its asset path, and the file to blame for its mistakes.</summary>
public sealed record TemplateSource(string Path, XElement Xml, string File);

/// <summary>All templates and scenes of a run. A step that generates one adds it here, before <see cref="Stage.Assembly"/>.</summary>
public sealed class TemplateSources : List<TemplateSource>;

/// <summary>The same, read into trees, for the checks that follow.</summary>
public sealed class TemplateRoots : List<Blueprint>;
