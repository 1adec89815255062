using System.Reflection;

namespace Harborbite.Save.Binary;

/// <summary>What the writer and the reader of the binary files agree on: which types are records, and which members they have.</summary>
public static class Nrbf
{
    /// <summary>A map is stored as an array of records of this name, each with a key and a value.</summary>
    public const string PairType = "System.Collections.DictionaryEntry";
    public const string PairKey = "_key";
    public const string PairValue = "_value";

    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The stored fields of a record by their names in the file; the field behind a property has the property's name.</summary>
    /// <exception cref="NotSupportedException">The type is not a class marked as serialisable.</exception>
    public static List<(string Name, FieldInfo Field)> MembersOf(Type type)
    {
        if (!type.IsClass || type.Assembly == typeof(object).Assembly || !type.IsDefined(typeof(SerializableAttribute), false))
            throw new NotSupportedException($"{type} is not a record marked [Serializable].");

        var members = new List<(string, FieldInfo)>();
        var current = type;
        while (current is not null)
        {
            var stored = current.GetFields(OwnFields).Where(field => !field.IsDefined(typeof(NonSerializedAttribute)));
            members.AddRange(stored.Select(field => (StoredName(field), field)));
            current = current.BaseType;
        }
        return members;
    }

    /// <summary>The compiler calls the field behind a property "&lt;Name&gt;k__BackingField".</summary>
    private static string StoredName(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    /// <summary>The type that stands in the file: an enumeration is stored as its number.</summary>
    public static Type Stored(Type type) => type.IsEnum ? Enum.GetUnderlyingType(type) : type;
}
