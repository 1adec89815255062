namespace Harborbite.Engine.Templates;

/// <summary>Marks a setting whose value names content of some kind, such as a text. The content compiler checks that it exists.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RefersToAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;
}
