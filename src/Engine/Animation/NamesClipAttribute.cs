namespace Harborbite.Engine.Animation;

/// <summary>Marks a setting that names clips of the puppet on its object. The content compiler checks that the puppet has them.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NamesClipAttribute : Attribute;
