using Harborbite.ConfigureTable;

namespace Harborbite.Tutorial;

/// <summary>Something that has happened, and that a step may be waiting for.</summary>
internal readonly record struct Report(TriggerType Trigger, int Parameter, Node? Target);
