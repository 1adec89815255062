namespace Harborbite;

/// <summary>Marks an operation of a subsystem that is still to be built: it has its final name and answers "nothing is running".</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Event)]
public sealed class NotYetAttribute : Attribute;
