using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>One rule that the game relies on and the rows have to keep.</summary>
public abstract class TableCheck
{
    protected ContentBuild Build { get; private set; } = null!;

    protected TableSources Sources => Build.Shared<TableSources>();

    /// <summary>The levels of the cities, without those of the festival.</summary>
    protected List<LevelInfo> CityLevels => Sources.Table<LevelInfoTable>().Rows;

    public void Run(ContentBuild build)
    {
        Build = build;
        Check();
    }

    protected abstract void Check();

    protected IEnumerable<TRow> Rows<TRow>() where TRow : class => Sources.Rows<TRow>();

    /// <summary>Reports the rule at the row's place unless it holds.</summary>
    protected void Require(bool holds, object row, string rule)
    {
        if (!holds)
            Fault(row, rule);
    }

    /// <summary>Reports a fault at the row's place.</summary>
    protected void Fault(object row, string message)
    {
        object? id = row.GetType().GetProperty("id")?.GetValue(row);
        Build.Fault(Sources.PlaceOf(row), id is null ? message : $"{id}: {message}");
    }

    /// <summary>Reports each row whose key an earlier row has.</summary>
    protected void RequireUnique<TRow, TKey>(IEnumerable<TRow> rows, Func<TRow, TKey> keyOf, string what) where TRow : class
    {
        foreach (var same in rows.GroupBy(keyOf))
        {
            foreach (var row in same.Skip(1))
                Fault(row, $"has the same {what} as the row at {Sources.PlaceOf(same.First())}");
        }
    }

    /// <summary>Reports the first row that breaks the count 1, 2, 3 and so on.</summary>
    protected void RequireCounted<TRow>(IEnumerable<TRow> rows, Func<TRow, int> numberOf, string what) where TRow : class
    {
        int expected = 1;
        foreach (TRow row in rows)
        {
            if (numberOf(row) != expected)
            {
                Fault(row, $"{what} are numbered from 1 without gaps; expected number {expected}");
                return;
            }
            expected++;
        }
    }

    /// <summary>Asks that some step makes this picture, sound or text.</summary>
    protected void Refer(string kind, object name, object row) => Build.Refer(kind, $"{name}", Sources.PlaceOf(row));
}
