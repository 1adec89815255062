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

    /// <summary>The rows that an option names: "all", or "24-3,25-1". Where rows have kinds, "TimedGold" stands for all of one.</summary>
    public static List<T> Choose<T>(List<T> rows, Func<T, string> nameOf, string names, Func<T, string>? kindOf = null)
    {
        if (names == "all")
            return rows;
        List<T> chosen = [];
        foreach (string name in names.Split(','))
        {
            List<T> found = rows.FindAll(row => nameOf(row) == name || kindOf?.Invoke(row) == name);
            if (found is [])
                throw new UsageException($"There is no level {name} here.");
            chosen.AddRange(found);
        }
        return chosen;
    }
}
