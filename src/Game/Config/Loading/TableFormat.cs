using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using Harborbite.Core.Utilities;

namespace Harborbite.ConfigureTable;

/// <summary>The form of a table's asset: enciphered JSON of one object, whose one key holds the rows.</summary>
public static class TableFormat
{
    public const string BundleName = "configure";
    public const string Folder = "Assets/ConfigureABData/";

    private static readonly JsonSerializerOptions json = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        IgnoreReadOnlyProperties = true,
    };

    /// <summary>Every table class of the game. To find them takes as long as decoding a table.</summary>
    public static IReadOnlyList<Type> TableTypes => Found.Types;

    public static string AssetPath(string tableName) => Folder + tableName + ConfigureData.Suffix;

    /// <summary>The table class of a name; bundles keep their names in lower case.</summary>
    public static Type? TypeNamed(string tableName)
    {
        string fullName = $"{typeof(ConfigTable).Namespace}.{tableName}";
        Type? type = typeof(ConfigTable).Assembly.GetType(fullName, throwOnError: false, ignoreCase: true);
        return type is not null && IsTable(type) ? type : null;
    }

    public static string Encode(ConfigTable table)
    {
        var content = new Dictionary<string, object> { [table.RowListName] = table.RowList };
        return Rijandel.RijndaelEncrypt(JsonSerializer.Serialize(content, json), Rijandel.TmpTestKey);
    }

    /// <summary>A table with its rows and no lookups yet; null for the JSON text "null".</summary>
    public static ConfigTable? Decode(Type tableType, ReadOnlySpan<byte> cipherText)
    {
        var reader = new Utf8JsonReader(Rijandel.RijndaelDecrypt(cipherText, Rijandel.TmpTestKey));
        if (reader.Read() && reader.TokenType == JsonTokenType.Null)
            return null;
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("A table is an object.");

        var table = (ConfigTable)Activator.CreateInstance(tableType)!;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            if (!reader.ValueTextEquals(table.RowListName))
                reader.Skip();
            else if (JsonSerializer.Deserialize(ref reader, table.RowList.GetType(), json) is IList rows)
                table.RowList = rows;
        }
        return table;
    }

    private static bool IsTable(Type type) => type.IsSubclassOf(typeof(ConfigTable)) && !type.IsAbstract;

    /// <summary>Apart, so that they are looked for when first asked for.</summary>
    private static class Found
    {
        public static readonly IReadOnlyList<Type> Types = [.. typeof(ConfigTable).Assembly.GetExportedTypes().Where(IsTable)];
    }
}
