/*
 * Lists the forms that the samples are checked against. The save is named outright, while binary
 * records and service files are found by reflection, so a new one joins without a change here.
 * Binary records get JSON members made from their stored fields, and so pass through the same
 * comparison as the rest.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Harborbite.Save.Binary;
using Harborbite.Save.TolmiraFile;
using Harborbite.Services;

namespace Harborbite.Playtest.Stored;

/// <summary>All that the game keeps of a player: the save, the binary files beside it, and what the local services remember.</summary>
public static class StoredForms
{
    public static IEnumerable<StoredForm> All()
    {
        var binary = new JsonSerializerOptions { TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { UseStoredFields } } };
        var services = new JsonSerializerOptions(JsonSerializerOptions.Default) { IncludeFields = true };
        return
        [
            new StoredForm("Save", typeof(TmSaveData.TableItem), SaveJson.Format),
            .. BinaryFiles().Select(type => new StoredForm(type.Name, type, binary)),
            .. ServiceFiles().Select(file => new StoredForm(file.Owner, file.State, services)),
        ];
    }

    /// <summary>The records that are in no other.</summary>
    private static IEnumerable<Type> BinaryFiles()
    {
        List<Type> records = [.. typeof(HarborbiteGame).Assembly.GetExportedTypes().Where(IsRecord)];
        // Whatever occurs inside a field of another record is stored within that record's file, so
        // only the outermost records become forms.
        return records.Except(records.SelectMany(Nrbf.MembersOf).SelectMany(member => PartsOf(member.Field.FieldType)));
    }

    /// <summary>
    /// The assembly is checked too because framework types such as List carry the same attribute,
    /// and must keep their usual JSON shape in UseStoredFields.
    /// </summary>
    private static bool IsRecord(Type type) =>
        type.Assembly == typeof(HarborbiteGame).Assembly && type.IsDefined(typeof(SerializableAttribute), false);

    /// <summary>
    /// Unwraps arrays and generic arguments down to the types inside: a Dictionary&lt;int,
    /// Foo[]&gt; gives int, Foo and the dictionary itself.
    /// </summary>
    private static IEnumerable<Type> PartsOf(Type type) =>
        type.HasElementType ? PartsOf(type.GetElementType()!) : type.GenericTypeArguments.SelectMany(PartsOf).Append(type);

    /// <summary>
    /// The class that holds the ServiceFile field gives the form its name, and so the sample its
    /// file name.
    /// </summary>
    private static IEnumerable<(string Owner, Type State)> ServiceFiles() =>
        from owner in typeof(LocalServices).Assembly.GetTypes()
        from field in owner.GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
        where field.FieldType.IsGenericType && field.FieldType.GetGenericTypeDefinition() == typeof(ServiceFile<>)
        select (owner.Name, field.FieldType.GenericTypeArguments[0]);

    /// <summary>A binary file has fields, and the name of their class, under any other than which it is not read.</summary>
    private static void UseStoredFields(JsonTypeInfo type)
    {
        if (!IsRecord(type.Type))
            return;
        type.Properties.Clear();
        type.CreateObject = () => Activator.CreateInstance(type.Type, nonPublic: true)!;
        // Puts the class name among the members. It reads back as true whatever is set, but after
        // a renaming the kept name is unknown and is reported as lost.
        AddMember(typeof(bool), $"class {type.Type.Name}", _ => true, (_, _) => { });
        foreach ((string name, FieldInfo field) in Nrbf.MembersOf(type.Type))
            AddMember(field.FieldType, name, field.GetValue, field.SetValue);

        void AddMember(Type memberType, string name, Func<object, object?> get, Action<object, object?> set)
        {
            JsonPropertyInfo member = type.CreateJsonPropertyInfo(memberType, name);
            member.Get = get;
            member.Set = set;
            type.Properties.Add(member);
        }
    }
}
