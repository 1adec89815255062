using System.Collections;

namespace Harborbite.ConfigureTable;

/// <summary>A table of game data, as the loader and the content compiler see it.</summary>
public abstract class ConfigTable
{
    /// <summary>The name of the table's asset.</summary>
    public string Name => GetType().Name;

    /// <summary>The one key of the table's JSON: its name without "Table".</summary>
    public string RowListName => Name[..^"Table".Length];

    public abstract Type RowType { get; }

    /// <summary>The rows as a list of <see cref="RowType"/>.</summary>
    public abstract IList RowList { get; set; }

    /// <summary>Runs first, once the rows are read.</summary>
    public virtual void Init()
    {
    }

    /// <summary>Builds the lookups from the rows. It must not use another table: they load in any order.</summary>
    public virtual void MakeDirectory()
    {
    }

    /// <summary>Enters a row under its key; of two rows with one key the first stays and the second is reported.</summary>
    protected static bool AddUnique<TValue>(IDictionary<int, TValue> lookup, int key, TValue row)
    {
        if (lookup.TryAdd(key, row))
            return true;
        Log.Error($" Same Key: {key}");
        return false;
    }
}

/// <summary>A table of rows of one kind, kept in the order of its asset.</summary>
public abstract class ConfigTable<TRow> : ConfigTable where TRow : class
{
    public List<TRow> Rows { get; set; } = [];

    public sealed override Type RowType => typeof(TRow);

    public sealed override IList RowList
    {
        get => Rows;
        set => Rows = (List<TRow>)value;
    }

    /// <summary>The row at a position counted from 1, or null outside the table.</summary>
    protected TRow? RowAt(int position) => Rows.ElementAtOrDefault(position - 1);

    /// <summary>Fills a lookup anew with all rows, each under its own key.</summary>
    protected void IndexRows(IDictionary<int, TRow> lookup, Func<TRow, int> keyOf)
    {
        lookup.Clear();
        foreach (var row in Rows)
            AddUnique(lookup, keyOf(row), row);
    }
}
