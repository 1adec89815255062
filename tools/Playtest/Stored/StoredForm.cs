using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Harborbite.Playtest.Stored;

/// <summary>Something that the game keeps on the disk. Whatever members it has had, players' files still have.</summary>
/// <param name="Type">What the file is read into.</param>
/// <param name="Format">How the members are named, read and written.</param>
public sealed record StoredForm(string Name, Type Type, JsonSerializerOptions Format)
{
    private readonly JsonSerializerOptions withOldMembers =
        new(Format) { TypeInfoResolver = Format.TypeInfoResolver!.WithAddedModifier(WriteAll) };

    /// <summary>The members of the sample that do not come back as they were after the game has read and written them.</summary>
    public List<string> FindLosses(JsonNode sample)
    {
        try
        {
            object? read = sample.Deserialize(Type, Format);
            JsonNode? written = JsonSerializer.SerializeToNode(read, Type, withOldMembers);
            return [.. FindLosses(sample, written, Name)];
        }
        catch (JsonException error)
        {
            return [$"{Name}{error.Path?.TrimStart('$')} ({error.Message})"];
        }
    }

    /// <summary>A member that is only read, from old files, is kept as well as the others.</summary>
    private static void WriteAll(JsonTypeInfo type)
    {
        foreach (JsonPropertyInfo member in type.Properties)
        {
            if (member is { Set: not null, AttributeProvider: System.Reflection.PropertyInfo property })
            {
                member.Get = property.GetValue;
                member.ShouldSerialize = null;
            }
        }
    }

    private static IEnumerable<string> FindLosses(JsonNode? kept, JsonNode? back, string path) => (kept, back) switch
    {
        (JsonObject members, JsonObject others) =>
            members.SelectMany(member => FindLosses(member.Value, others[member.Key], $"{path}.{member.Key}")),
        (JsonArray items, JsonArray others) => items.SelectMany((item, i) => FindLosses(item, others.ElementAtOrDefault(i), path)),
        _ => JsonNode.DeepEquals(kept, back) ? [] : [path],
    };
}
