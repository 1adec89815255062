using System.Text.Json;
using System.Text.Json.Serialization;

namespace Harborbite.Services;

/// <summary>Passes over an entry of a list that is null or makes no sense, so that it costs only itself.</summary>
internal sealed class ForgivingLists : JsonConverterFactory
{
    public override bool CanConvert(Type typeToConvert) =>
        typeToConvert.IsGenericType && typeToConvert.GetGenericTypeDefinition() == typeof(List<>);

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert.GetGenericArguments()))!;

    private sealed class Converter<T> : JsonConverter<List<T>>
    {
        public override List<T> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            [.. JsonSerializer.Deserialize<JsonElement[]>(ref reader, options)!.SelectMany(entry => ReadEntry(entry, options))];

        public override void Write(Utf8JsonWriter writer, List<T> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<IEnumerable<T>>(writer, value, options);

        private static IEnumerable<T> ReadEntry(JsonElement entry, JsonSerializerOptions options)
        {
            try
            {
                return entry.Deserialize<T>(options) is { } value ? [value] : [];
            }
            catch (JsonException error)
            {
                Log.Warning($"An entry of a service file is passed over: {error.Message}");
                return [];
            }
        }
    }
}
