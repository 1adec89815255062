namespace Harborbite.Engine.Animation;

/// <summary>Marks a setting that names clips of the puppet on its object. The content compiler checks that the puppet has them.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NamesClipAttribute : Attribute
{
    /// <summary>The puppet also needs the clips that the component names by itself, where no template names others.</summary>
    public bool WithDefault { get; set; }
}
