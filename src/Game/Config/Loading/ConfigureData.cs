/*
 * Fetches one table's asset by name, has the session's TableDecoder decode it and keeps the
 * result, answering false on the failures it expects. Read brings in just the rows; CDManager runs
 * Init and MakeDirectory afterwards, before it files the table.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Harborbite.Engine.Loading;

namespace Harborbite.ConfigureTable;

/// <summary>Reads one table from its asset and holds it.</summary>
public sealed class ConfigureData(string name = "")
{
    public const string ReadMethodName = nameof(Read);
    public const string DirectoryMethodName = nameof(ConfigTable.MakeDirectory);
    public const string InitMethodName = nameof(ConfigTable.Init);
    public const string Suffix = ".bytes";

    internal ConfigureData(ConfigTable table) : this(table.Name) => TableObject = table;

    public string Name { get; } = name;

    public ConfigTable? TableObject { get; private set; }

    public bool IsLoaded => TableObject is not null;

    public T? GetTableDataRef<T>() where T : ConfigTable => TableObject as T;

    /// <summary>
    /// The table is kept even when it is not a T and the answer is false.
    /// </summary>
    public bool Read<T>() where T : ConfigTable => Read() && TableObject is T;

    internal bool Read()
    {
        var path = TableFormat.AssetPath(Name);
        if (Assets.TryLoad<TextAsset>(path) is not { } asset)
        {
            Log.Error($"Don't exist {path}");
            return false;
        }

        try
        {
            // Take rethrows a background failure unwrapped, so the filter below can match its
            // type.
            TableObject = Session.Get<TableDecoder>().Take(asset);
            // A null table, as from the JSON text "null", counts as not read.
            return IsLoaded;
        }
        catch (Exception error) when (error is FormatException or CryptographicException or JsonException)
        {
            Log.Error($"Read file {path} error");
            Log.Info(error.Message);
            return false;
        }
    }
}
