namespace Harborbite.ConfigureTable;

/// <summary>Counts the combo of the running level. Each load of the tables makes a new one.</summary>
[NotYet]
public sealed class ComboInfoTable;
