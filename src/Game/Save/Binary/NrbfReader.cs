using System.Collections;
using System.Formats.Nrbf;
using System.Reflection;

namespace Harborbite.Save.Binary;

/// <summary>
/// Reads what <see cref="NrbfWriter"/> wrote. The type asked for and the declared types of its fields decide what is made;
/// a type name in the file is only ever compared, so a file cannot have anything else created.
/// </summary>
internal sealed class NrbfReader
{
    private const int MaxDepth = 32;

    private readonly HashSet<SerializationRecordId> visited = [];
    private readonly Dictionary<Type, List<(string Name, FieldInfo Field)>> classes = [];
    private int itemsLeft;

    // Every item takes at least a byte, so a file that claims more items than it has bytes is out to exhaust the memory.
    private NrbfReader(int fileLength) => itemsLeft = fileLength;

    /// <exception cref="InvalidDataException">The stream holds something other than a <typeparamref name="T"/>.</exception>
    public static T? Read<T>(byte[] file)
        where T : class
    {
        var root = NrbfDecoder.Decode(new MemoryStream(file));
        bool isNothing = root is SZArrayRecord<SerializationRecord> { Length: 0 };
        return isNothing ? null : (T?)new NrbfReader(file.Length).Make(typeof(T), root, 0);
    }

    private static InvalidDataException Unexpected(Type type) => new($"The file holds something else where a {type.Name} belongs.");

    private object? Make(Type declared, object? stored, int depth)
    {
        var type = Nullable.GetUnderlyingType(declared) ?? declared;
        if (stored is PrimitiveTypeRecord primitive)
            stored = primitive.Value;

        if (stored is null)
        {
            bool canBeNull = type != declared || !type.IsValueType;
            return canBeNull ? null : throw Unexpected(type);
        }
        if (stored is not SerializationRecord record)
        {
            if (stored.GetType() != Nrbf.Stored(type))
                throw Unexpected(type);
            return type.IsEnum ? Enum.ToObject(type, stored) : stored;
        }

        if (depth > MaxDepth || !visited.Add(record.Id))
            throw new InvalidDataException("The records do not form a tree.");
        return record switch
        {
            SZArrayRecord<SerializationRecord> array => MakeCollection(type, array, depth + 1),

            // Without the namespace, so that a class can move to another folder and still read its files.
            ClassRecord members when members.TypeName.Name == type.Name => MakeRecord(type, members, depth + 1),
            _ => throw Unexpected(type),
        };
    }

    private object MakeRecord(Type type, ClassRecord stored, int depth)
    {
        if (!classes.TryGetValue(type, out var members))
        {
            members = Nrbf.MembersOf(type);
            classes[type] = members;
        }

        var record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var (name, field) in members)
        {
            // A member that the file lacks, or has no value for, keeps what a new record has.
            object? value = stored.HasMember(name) ? Make(field.FieldType, stored.GetRawValue(name), depth) : null;
            if (value is not null)
                field.SetValue(record, value);
        }
        return record;
    }

    private object MakeCollection(Type type, SZArrayRecord<SerializationRecord> stored, int depth)
    {
        if (stored.Length > itemsLeft)
            throw new InvalidDataException("A list is longer than the file.");
        itemsLeft -= stored.Length;
        var items = stored.GetArray();

        if (type.IsSZArray)
            return MakeArray(type, items, depth);
        object? collection = type.IsGenericType ? Activator.CreateInstance(type) : null;
        if (collection is IDictionary map && type.GenericTypeArguments.Length == 2)
            FillMap(map, type, items, depth);
        else if (collection is IList list && type.GenericTypeArguments.Length == 1)
            FillList(list, type, items, depth);
        else
            throw Unexpected(type);
        return collection;
    }

    private Array MakeArray(Type type, SerializationRecord?[] items, int depth)
    {
        var array = Array.CreateInstanceFromArrayType(type, items.Length);
        for (var i = 0; i < items.Length; i++)
            array.SetValue(Make(type.GetElementType()!, items[i], depth), i);
        return array;
    }

    private void FillMap(IDictionary map, Type type, SerializationRecord?[] items, int depth)
    {
        Type keyType = type.GenericTypeArguments[0];
        Type valueType = type.GenericTypeArguments[1];
        foreach (var item in items)
        {
            if (item is not ClassRecord { TypeName.FullName: Nrbf.PairType } pair)
                throw Unexpected(type);
            var key = Make(keyType, pair.GetRawValue(Nrbf.PairKey), depth) ?? throw Unexpected(keyType);
            map.Add(key, Make(valueType, pair.GetRawValue(Nrbf.PairValue), depth));
        }
    }

    private void FillList(IList list, Type type, SerializationRecord?[] items, int depth)
    {
        Type itemType = type.GenericTypeArguments[0];
        foreach (var item in items)
            list.Add(Make(itemType, item, depth));
    }
}
