using Harborbite.ConfigureTable;
using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Balance;

/// <summary>A row is called by its main level and its sub-level: "24-3".</summary>
public static class LevelNames
{
    extension(LevelInfo row)
    {
        public string Name => $"{row.lvl}-{row.subLvl}";
    }

    /// <summary>The rows that an option names: "all", or "24-3,25-1".</summary>
    public static List<T> Choose<T>(List<T> rows, Func<T, string> nameOf, string names) => names == "all"
        ? rows
        : [.. names.Split(',').Select(name =>
            rows.Find(row => nameOf(row) == name) ?? throw new UsageException($"There is no level {name} here."))];
}
