using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Tables;

/// <summary>
/// The rows of all tables, each with the place that it came from. A step of an earlier stage than <see cref="Stage.Assembly"/> adds its
/// own through <c>build.Shared&lt;TableSources&gt;()</c>; they are checked and packed like those of the table files.
/// </summary>
public sealed class TableSources
{
    private readonly Dictionary<Type, ConfigTable> tables =
        TableFormat.TableTypes.ToDictionary(type => type, type => (ConfigTable)Activator.CreateInstance(type)!);

    private readonly Dictionary<object, SourcePlace> places = new(ReferenceEqualityComparer.Instance);

    public IEnumerable<ConfigTable> Tables => tables.Values;

    /// <summary>A table with the rows added so far. Its lookups are not built.</summary>
    public T Table<T>() where T : ConfigTable => (T)tables[typeof(T)];

    /// <summary>The rows of one kind, those of the festival included.</summary>
    public IEnumerable<TRow> Rows<TRow>() where TRow : class => Tables.OfType<ConfigTable<TRow>>().SelectMany(table => table.Rows);

    public SourcePlace PlaceOf(object row) => places[row];

    public void Add<T>(object row, SourcePlace place) where T : ConfigTable => Add(Table<T>(), row, place);

    public void Add(ConfigTable table, object row, SourcePlace place)
    {
        table.RowList.Add(row);
        places.Add(row, place);
    }
}
