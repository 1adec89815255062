/*
 * Turns a tree of objects into the bytes that NrbfReader decodes. WriteStream puts the root in a
 * queue and drains it; WriteObject picks the shape of each entry, and whatever that holds is
 * written in place if it is null, text or primitive, or else as a reference whose target joins the
 * queue. A class layout is written once and then referred to by id. Ids, queue and known layouts
 * therefore belong to one stream, and Write makes a new writer for each call.
 */
using System.Collections;
using System.Reflection;

namespace Harborbite.Save.Binary;

/// <summary>Writes a tree of records, lists, maps, texts and numbers as an MS-NRBF stream, which .NET can only read.</summary>
internal sealed class NrbfWriter
{
    private const int RootId = 1;
    private const int LibraryId = 2;
    private const string LibraryName = "Harborbite";

    private readonly BinaryWriter output;
    private readonly Queue<(int Id, object Value)> referenced = new();
    /// <summary>
    /// For each type, the id of the record that carries its layout, and its members in the order
    /// written there. Later records of the type hold bare values, so they must keep that order.
    /// </summary>
    private readonly Dictionary<Type, (int FirstId, List<(string Name, FieldInfo Field)> Members)> classes = [];
    /// <summary>
    /// The root has id 1 and the library 2, so the first id given out is 3.
    /// </summary>
    private int lastId = LibraryId;
    /// <summary>
    /// Stays 0, which is no object's id, until a pair has been written with its layout.
    /// </summary>
    private int firstPairId;

    private NrbfWriter(BinaryWriter output) => this.output = output;

    private enum Record : byte
    {
        Header = 0,
        ClassWithId = 1,
        SystemClassWithMembersAndTypes = 4,
        ClassWithMembersAndTypes = 5,
        String = 6,
        PrimitiveTyped = 8,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
        ObjectArray = 16,
    }

    private enum MemberKind : byte
    {
        Primitive = 0,
        Object = 2,
    }

    /// <exception cref="NotSupportedException">The tree holds something that cannot be stored.</exception>
    public static byte[] Write(object? root)
    {
        using var stream = new MemoryStream();
        using (var output = new BinaryWriter(stream))
            new NrbfWriter(output).WriteStream(root);
        // The writer is disposed by now and has closed the stream, but ToArray still works on a
        // closed MemoryStream.
        return stream.ToArray();
    }

    /// <summary>
    /// An enum yields the code of its underlying type. Text, lists, records and nullable types
    /// yield null, which sends their values through WriteValue.
    /// </summary>
    private static byte? PrimitiveCode(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => 1,
        TypeCode.Double => 6,
        TypeCode.Int32 => 8,
        TypeCode.Int64 => 9,
        TypeCode.Single => 11,
        TypeCode.DateTime => 13,
        _ => null,
    };

    private void WriteStream(object? root)
    {
        Begin(Record.Header, RootId);
        output.Write(-1); // No header array.
        output.Write(1); // Format version 1.0.
        output.Write(0);
        Begin(Record.Library, LibraryId);
        output.Write(LibraryName);

        // A stream must have a root, so nothing at all is stored as an empty array.
        referenced.Enqueue((RootId, root ?? Array.Empty<object>()));
        // Writing one object may queue others, so this ends only when the whole tree is out.
        while (referenced.TryDequeue(out var next))
            WriteObject(next.Id, next.Value);
        output.Write((byte)Record.End);
    }

    private void WriteObject(int id, object value)
    {
        switch (value)
        {
            case IDictionary map:
                WriteItems(id, map.Count, Pairs(map));
                break;
            case IList list:
                WriteItems(id, list.Count, list);
                break;
            case DictionaryEntry pair:
                WritePair(id, pair);
                break;
            default:
                WriteClass(id, value);
                break;
        }
    }

    private void WriteItems(int id, int count, IEnumerable items)
    {
        Begin(Record.ObjectArray, id);
        output.Write(count);
        foreach (var item in items)
            WriteValue(item);
    }

    /// <summary>
    /// Enumerated as a plain IEnumerable, a generic dictionary would yield KeyValuePair items,
    /// which the DictionaryEntry case of WriteObject does not match.
    /// </summary>
    private static IEnumerable Pairs(IDictionary map)
    {
        foreach (DictionaryEntry pair in map)
            yield return pair;
    }

    private void WritePair(int id, DictionaryEntry pair)
    {
        if (firstPairId == 0)
        {
            firstPairId = id;
            Begin(Record.SystemClassWithMembersAndTypes, id);
            Describe(Nrbf.PairType, [(Nrbf.PairKey, typeof(object)), (Nrbf.PairValue, typeof(object))]);
        }
        else
        {
            Begin(Record.ClassWithId, id);
            output.Write(firstPairId);
        }
        WriteValue(pair.Key);
        WriteValue(pair.Value);
    }

    private void WriteClass(int id, object record)
    {
        var type = record.GetType();
        if (classes.TryGetValue(type, out var known))
        {
            Begin(Record.ClassWithId, id);
            output.Write(known.FirstId);
        }
        else
        {
            known = (id, Nrbf.MembersOf(type));
            classes[type] = known;
            Begin(Record.ClassWithMembersAndTypes, id);
            Describe(type.FullName!, [.. known.Members.Select(member => (member.Name, member.Field.FieldType))]);
            output.Write(LibraryId);
        }

        foreach (var (_, field) in known.Members)
        {
            // The declared type decides, as it did in Describe. An int field holding 5 is four
            // bare bytes; an int? field holding 5 also gets a record byte and a type code in
            // front.
            if (PrimitiveCode(field.FieldType) is null)
                WriteValue(field.GetValue(record));
            else
                WritePrimitive(field.GetValue(record)!);
        }
    }

    private void Describe(string typeName, List<(string Name, Type Type)> members)
    {
        output.Write(typeName);
        output.Write(members.Count);
        foreach (var member in members)
            output.Write(member.Name);

        // The kinds of all members come first, then codes for the primitive ones alone: for an
        // int, a string and a bool that is 0, 2, 0, then 8, 1.
        var codes = members.ConvertAll(member => PrimitiveCode(member.Type));
        foreach (var code in codes)
            output.Write((byte)(code is null ? MemberKind.Object : MemberKind.Primitive));
        foreach (var code in codes.OfType<byte>())
            output.Write(code);
    }

    private void WriteValue(object? value)
    {
        if (value is null)
        {
            // One byte for each null keeps lists within NrbfReader's limit of one item per byte of
            // the file.
            output.Write((byte)Record.Null);
        }
        else if (value is string text)
        {
            Begin(Record.String, ++lastId);
            output.Write(text);
        }
        else if (PrimitiveCode(value.GetType()) is { } code)
        {
            output.Write((byte)Record.PrimitiveTyped);
            output.Write(code);
            WritePrimitive(value);
        }
        else
        {
            // An object reached twice gets two ids and is written twice, so the input must be a
            // tree without cycles.
            Begin(Record.Reference, ++lastId);
            referenced.Enqueue((lastId, value));
        }
    }

    private void WritePrimitive(object value)
    {
        const int KindShift = 62;
        // A boxed enum matches none of the cases below until it is converted to its stored number
        // type, which NrbfReader also expects.
        switch (value is Enum ? Convert.ChangeType(value, Nrbf.Stored(value.GetType())) : value)
        {
            case bool flag:
                output.Write(flag);
                break;
            case int number:
                output.Write(number);
                break;
            case long number:
                output.Write(number);
                break;
            case float number:
                output.Write(number);
                break;
            case double number:
                output.Write(number);
                break;
            case DateTime time:
                // Ticks stay below 2^62, which leaves the top two bits for the kind: Utc, 1, sets
                // bit 62.
                output.Write(time.Ticks | ((long)time.Kind << KindShift));
                break;
        }
    }

    private void Begin(Record record, int id)
    {
        output.Write((byte)record);
        output.Write(id);
    }
}
