namespace Harborbite.Content;

/// <summary>When a step runs. A step can rely on all that the earlier stages made.</summary>
public enum Stage
{
    /// <summary>Pictures, sounds, texts: things that stand alone.</summary>
    Sources,

    /// <summary>Compact descriptions, which give table rows, templates and scenes.</summary>
    Descriptions,

    /// <summary>Tables and templates, from their own files and from the descriptions.</summary>
    Assembly,

    /// <summary>Rules across several kinds of content.</summary>
    Checks,

    /// <summary>Lists of what was made.</summary>
    Packing,
}

/// <summary>Compiles one kind of content. Every class derived from this is found and run; adding a kind means adding a file.</summary>
public abstract class ContentStep
{
    public virtual Stage Stage => Stage.Sources;

    public abstract void Run(ContentBuild build);
}
