using System.Collections;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using System.Text.Unicode;

namespace Harborbite.Save.TolmiraFile;

/// <summary>The save record as JSON.</summary>
public static class SaveJson
{
    /// <summary>
    /// What bytes that are no UTF-8 decode to. We always write it escaped, so a bare one proves a scrambled cipher block.
    /// </summary>
    private const char Undecodable = '\uFFFD';

    private static readonly JsonSerializerOptions Layout = new() { WriteIndented = true, NewLine = "\n", Encoder = CreateEncoder() };

    /// <summary>How the record's members are named, read and written.</summary>
    public static JsonSerializerOptions Format { get; } = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Converters = { new DecimalPointConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepNullsOut, RequireCities } },
    };

    /// <summary>The record as compact UTF-8, without its absent members.</summary>
    public static byte[] Write(TmSaveData.TableItem record) => JsonSerializer.SerializeToUtf8Bytes(record, Format);

    /// <summary>The layout of the file. A step of its own, which can run on another thread and trebles the size there.</summary>
    public static string Indent(byte[] compact)
    {
        using var document = JsonDocument.Parse(compact);
        return JsonSerializer.Serialize(document, Layout);
    }

    /// <exception cref="JsonException">The text is damaged, or is not a save record.</exception>
    public static TmSaveData.TableItem Read(string json)
    {
        if (json.Contains(Undecodable))
            throw new JsonException("The text is scrambled.");
        return JsonSerializer.Deserialize<TmSaveData.TableItem>(json, Format) ?? throw new JsonException("The text holds no record.");
    }

    /// <summary>Writes and reads an empty record, so that the code for it is made now and not in the frame that first needs it.</summary>
    public static void WarmUp() => Read(Encoding.UTF8.GetString(Write(new TmSaveData.TableItem())));

    private static JavaScriptEncoder CreateEncoder()
    {
        var plain = new TextEncoderSettings(UnicodeRanges.All);
        plain.ForbidCharacter(Undecodable);
        return JavaScriptEncoder.Create(plain);
    }

    /// <summary>Makes the records' nullability true for any text: a null where none may stand is skipped.</summary>
    private static void KeepNullsOut(JsonTypeInfo type)
    {
        if (type.ElementType is { IsValueType: false })
            type.OnDeserialized = RemoveNulls;

        foreach (var property in type.Properties)
        {
            if (property is not { IsSetNullable: false, PropertyType.IsValueType: false, Set: { } set })
                continue;
            property.Set = (owner, value) =>
            {
                if (value is not null)
                    set(owner, value);
                else if (property.IsRequired)
                    throw new JsonException($"{property.Name} is null.");
            };
        }
    }

    private static void RemoveNulls(object collection)
    {
        if (collection is IDictionary map)
        {
            foreach (var key in map.Keys.Cast<object>().Where(key => map[key] is null).ToList())
                map.Remove(key);
        }
        else if (collection is IList list)
        {
            while (list.Contains(null))
                list.Remove(null);
        }
    }

    /// <summary>Unknown members are skipped, so without this any JSON object at all would pass for a new game.</summary>
    private static void RequireCities(JsonTypeInfo type)
    {
        if (type.Type == typeof(TmSaveData.TableItem))
            type.Properties.Single(property => property.Name == nameof(TmSaveData.TableItem.PlayerWorldInfos)).IsRequired = true;
        else if (type.Type == typeof(TmSaveData.TmWorld))
            type.Properties.Single(property => property.Name == nameof(TmSaveData.TmWorld.Worlds)).IsRequired = true;
    }

    /// <summary>Writes a whole number as 3.0, as the format asks.</summary>
    private sealed class DecimalPointConverter : JsonConverter<double>
    {
        private const double ExponentFrom = 1e15;

        public override double Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            var value = reader.GetDouble();
            return double.IsFinite(value) ? value : throw new JsonException("A number is out of range.");
        }

        public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options)
        {
            if (double.IsInteger(value) && Math.Abs(value) < ExponentFrom)
                writer.WriteRawValue($"{(long)value}.0");
            else
                writer.WriteNumberValue(value);
        }
    }
}
