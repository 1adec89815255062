using System.Collections;
using System.Collections.Frozen;
using System.Reflection;
using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Tables;

/// <summary>Fills records from one content file by the names of their properties, and reports what does not fit.</summary>
public sealed class RowReader(ContentBuild build, string file)
{
    /// <summary>
    /// A number may be written as a member of the tables' enumerations: "HandType.None", or just "IT_Resource" if unique.
    /// </summary>
    private static readonly FrozenDictionary<string, int> namedNumbers = ListNamedNumbers();

    private readonly Dictionary<object, SourcePlace> places = new(ReferenceEqualityComparer.Instance);

    /// <summary>Where a record that <see cref="Fill"/> has read is written.</summary>
    public SourcePlace PlaceOf(object record) => places[record];

    /// <summary>Has faults of a record that no file holds reported at the one from which it follows.</summary>
    public void CopyPlace(object from, object to) => places[to] = places[from];

    /// <summary>
    /// Attributes give plain values. A child element fills the record of its name, or adds one to the list of its name or of its plural.
    /// </summary>
    public T Fill<T>(T record, XElement element) where T : notnull
    {
        places[record] = SourcePlace.Of(file, element);
        FillValues(record, element);
        foreach (var child in element.Elements())
        {
            if (ResolveProperty(record.GetType(), KeyOf(child, record.GetType()), SourcePlace.Of(file, child)) is { } property)
                FillNested(record, property, child);
        }
        if (element.Nodes().OfType<XText>().FirstOrDefault() is { } text)
            build.Fault(SourcePlace.Of(file, text), "values are written as attributes");
        return record;
    }

    /// <summary>Reads the attributes alone.</summary>
    public T FillValues<T>(T record, XElement element) where T : notnull
    {
        foreach (var attribute in element.Attributes())
            Set(record, attribute.Name.LocalName, attribute.Value, SourcePlace.Of(file, attribute));
        return record;
    }

    public void Set(object record, string key, string text, SourcePlace place)
    {
        if (ResolveProperty(record.GetType(), key, place) is not { } property)
            return;
        try
        {
            property.SetValue(record, Parse(property.PropertyType, RefersToAttribute.WithNumbers(property, text)));
        }
        catch (FormatException mistake)
        {
            build.Fault(place, $"{key}=\"{text}\": {mistake.Message}");
        }
    }

    /// <summary>The property that a key sets; null after a fault.</summary>
    public PropertyInfo? ResolveProperty(Type type, string key, SourcePlace place)
    {
        if (type.GetProperty(key) is { CanWrite: true } property)
            return property;
        build.Fault(place, $"{type.Name} has no \"{key}\"");
        return null;
    }

    private static FrozenDictionary<string, int> ListNamedNumbers()
    {
        IEnumerable<FieldInfo> members = typeof(ConfigTable).Assembly.GetExportedTypes()
            .Where(type => type.IsEnum && type.Namespace == typeof(ConfigTable).Namespace)
            .SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static));
        HashSet<(string Name, int Number)> named = [];
        foreach (FieldInfo member in members)
        {
            int number = (int)member.GetRawConstantValue()!;
            named.Add((member.Name, number));
            named.Add(($"{member.DeclaringType!.Name}.{member.Name}", number));
        }
        return named.GroupBy(entry => entry.Name)
            .Where(entries => entries.Count() == 1)
            .ToFrozenDictionary(entries => entries.Key, entries => entries.First().Number);
    }

    private static string KeyOf(XElement child, Type owner) =>
        Array.Find([$"{child.Name}", $"{child.Name}s", $"{child.Name}es"], key => owner.GetProperty(key) is not null) ?? $"{child.Name}";

    private static Type? EntryType(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;

    private static bool IsRecord(Type type) => type is { IsClass: true, IsGenericType: false, IsArray: false } && type != typeof(string);

    /// <summary>A list is "1 2 3", a list of lists or of pairs "1 2; 3 4", and a map "5010101:3 5010102:1".</summary>
    private static object Parse(Type type, string text)
    {
        if (EntryType(type) is { } entryType)
        {
            var list = (IList)Activator.CreateInstance(type)!;
            bool isNested = EntryType(entryType) is not null || entryType == typeof(Vector2);
            foreach (var entry in Split(text, isNested ? ';' : ' '))
                list.Add(Parse(entryType, entry));
            return list;
        }
        if (type == typeof(Dictionary<string, int>))
            return ParseMap(text);
        return type == typeof(int) && namedNumbers.TryGetValue(text, out var number) ? number : Values.Parse(type, text);
    }

    private static Dictionary<string, int> ParseMap(string text)
    {
        var map = new Dictionary<string, int>();
        foreach (var pair in Split(text, ' '))
        {
            if (pair.Split(':') is not [var key, var value] || !map.TryAdd(key, Values.Parse<int>(value)))
                throw new FormatException("expected pairs of key:number, each key once");
        }
        return map;
    }

    private static string[] Split(string text, char separator) =>
        text.Split(separator, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    private void FillNested(object record, PropertyInfo property, XElement child)
    {
        var entryType = EntryType(property.PropertyType);
        if (!IsRecord(entryType ?? property.PropertyType))
        {
            build.Fault(SourcePlace.Of(file, child), $"\"{property.Name}\" is written as an attribute");
            return;
        }

        var value = property.GetValue(record) ?? Activator.CreateInstance(property.PropertyType)!;
        property.SetValue(record, value);
        if (entryType is not null)
            ((IList)value).Add(Fill(Activator.CreateInstance(entryType)!, child));
        else if (child.ElementsBeforeSelf(child.Name).Any())
            build.Fault(SourcePlace.Of(file, child), $"\"{property.Name}\" is given twice");
        else
            Fill(value, child);
    }
}
