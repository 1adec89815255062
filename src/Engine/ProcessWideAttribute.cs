namespace Harborbite.Engine;

/// <summary>
/// Excuses a static field from living in the <see cref="Session"/>. Only for thread-safe caches that no game can observe.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ProcessWideAttribute(string reason) : Attribute
{
    public string Reason { get; } = reason;
}
