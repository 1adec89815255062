using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Harborbite.Playtest.Stored;

/// <summary>One complete file of a form, with every member at every depth, made from the one that the project keeps.</summary>
public sealed class Sample
{
    /// <summary>Above what members have by themselves, so that one that is not read shows.</summary>
    private int value = 10;

    private readonly JsonSerializerOptions format;

    public Sample(StoredForm form, JsonNode? kept)
    {
        format = form.Format;
        Content = Complete(form.Type, kept, form.Name, isHolderKept: true);
    }

    /// <summary>What was kept, completed. The members that the game no longer knows stay in it.</summary>
    public JsonNode Content { get; }

    /// <summary>The members that were not in it yet.</summary>
    public List<string> New { get; } = [];

    /// <summary>The members that players' files have, and that the game no longer knows.</summary>
    public List<string> Unknown { get; } = [];

    /// <param name="isHolderKept">Only then is it worth telling that this is new.</param>
    private JsonNode Complete(Type type, JsonNode? kept, string path, bool isHolderKept)
    {
        if (kept is null && isHolderKept)
            New.Add(path);
        value++;
        JsonTypeInfo form = format.GetTypeInfo(type);
        return form.Kind switch
        {
            JsonTypeInfoKind.Object => Members(form, kept as JsonObject, path),
            JsonTypeInfoKind.Enumerable => Items(form.ElementType!, kept as JsonArray, path),
            JsonTypeInfoKind.Dictionary => Entries(form.ElementType!, kept as JsonObject, path),
            _ => kept?.DeepClone() ?? ValueFor(Nullable.GetUnderlyingType(type) ?? type),
        };
    }

    private JsonObject Members(JsonTypeInfo form, JsonObject? kept, string path)
    {
        var members = new JsonObject();
        foreach (JsonPropertyInfo member in form.Properties.Where(member => member.Set is not null))
            members[member.Name] = Complete(member.PropertyType, kept?[member.Name], $"{path}.{member.Name}", kept is not null);
        foreach ((string name, JsonNode? old) in kept?.Where(old => !members.ContainsKey(old.Key)).ToList() ?? [])
        {
            Unknown.Add($"{path}.{name}");
            members[name] = old?.DeepClone();
        }
        return members;
    }

    /// <summary>The first item is complete; others may show what else there was.</summary>
    private JsonArray Items(Type type, JsonArray? kept, string path) =>
        [Complete(type, kept?.FirstOrDefault(), path, kept is not null), .. kept?.Skip(1).Select(item => item?.DeepClone()) ?? []];

    private JsonObject Entries(Type type, JsonObject? kept, string path)
    {
        (string key, JsonNode? first) = kept?.FirstOrDefault() is { Key: not null } entry ? entry : new($"{value}", null);
        var others = kept?.Skip(1).Select(other => KeyValuePair.Create(other.Key, other.Value?.DeepClone())) ?? [];
        return new JsonObject([new(key, Complete(type, first, path, kept is not null)), .. others]);
    }

    private JsonNode ValueFor(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => true,
        TypeCode.String => $"text {value}",
        TypeCode.DateTime => DateTime.UnixEpoch.AddDays(value),
        TypeCode.Single or TypeCode.Double => value + 0.5,
        _ => value,
    };
}
