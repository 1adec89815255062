/*
 * Lets a List be read from JSON entry by entry, so that a bad one is logged and left out while the
 * others stay. The factory makes a Converter for the list's element type, which splits the array
 * first and then tries each entry by itself.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Harborbite.Services;

/// <summary>Passes over an entry of a list that is null or makes no sense, so that it costs only itself.</summary>
internal sealed class LenientLists : JsonConverterFactory
{
    /// <summary>
    /// Only List itself matches, so the array of elements in Read does not come back to this
    /// factory.
    /// </summary>
    public override bool CanConvert(Type typeToConvert) =>
        typeToConvert.IsGenericType && typeToConvert.GetGenericTypeDefinition() == typeof(List<>);

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert.GetGenericArguments()))!;

    private sealed class Converter<T> : JsonConverter<List<T>>
    {
        public override List<T> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            List<T> values = [];
            // The whole array is taken in first, which leaves the reader behind its end whatever
            // the entries hold. For a list of int, [1, null, "x", 4] gives 1 and 4. Broken JSON
            // syntax still fails the whole list.
            foreach (JsonElement entry in JsonSerializer.Deserialize<JsonElement[]>(ref reader, options)!)
            {
                if (TryRead(entry, options, out T? value))
                    values.Add(value);
            }
            return values;
        }

        /// <summary>
        /// Written as an IEnumerable, because as a List it would reach this converter again without
        /// end.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, List<T> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<IEnumerable<T>>(writer, value, options);

        private static bool TryRead(JsonElement entry, JsonSerializerOptions options, [NotNullWhen(true)] out T? value)
        {
            value = default;
            try
            {
                value = entry.Deserialize<T>(options);
                return value is not null;
            }
            catch (JsonException error)
            {
                Log.Warning($"An entry of a service file is passed over: {error.Message}");
                return false;
            }
        }
    }
}
