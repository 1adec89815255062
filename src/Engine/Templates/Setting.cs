using System.Reflection;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Templates;

/// <summary>How the text of a setting is understood, which follows from the property's type.</summary>
public enum SettingKind
{
    Value,

    /// <summary>The path of an asset.</summary>
    Asset,

    /// <summary>The path of an object, or of its component, from the setting's own object.</summary>
    Reference,

    /// <summary>The name of an operation.</summary>
    Signal,
}

/// <summary>The value that a template gives to one public property of a component.</summary>
public sealed class Setting
{
    /// <exception cref="FormatException">The text does not suit the property.</exception>
    internal Setting(PropertyInfo property, string text, SourcePlace place)
    {
        Property = property;
        Text = text;
        Place = place;
        EntryType = property.PropertyType.GetElementType() ?? property.PropertyType;
        Kind = KindOf(EntryType);
        if (Kind == SettingKind.Value)
            Value = Values.Parse(property.PropertyType, text);
    }

    public PropertyInfo Property { get; }

    public string Text { get; }

    public SourcePlace Place { get; }

    public SettingKind Kind { get; }

    /// <summary>The property's type, or that of its entries if it is an array.</summary>
    public Type EntryType { get; }

    /// <summary>The text's entries: those of a list, none of an empty text, or else the text itself.</summary>
    public string[] Entries => Property.PropertyType.IsArray || Text == "" ? Values.Split(EntryType, Text) : [Text];

    internal object? Value { get; }

    internal void Apply(Component component)
    {
        switch (Kind)
        {
            case SettingKind.Signal:
                ((SignalBase)Property.GetValue(component)!).Bind(component.Node, Text);
                break;
            case SettingKind.Value:
                Property.SetValue(component, Value is Array array ? array.Clone() : Value);
                break;
            default:
                Property.SetValue(component, Resolve(component.Node));
                break;
        }
    }

    private static SettingKind KindOf(Type type)
    {
        if (type.IsAssignableTo(typeof(SignalBase)))
            return SettingKind.Signal;
        if (type.IsAssignableTo(typeof(IDestroyable)))
            return SettingKind.Reference;
        return Assets.KindOf(type) is null ? SettingKind.Value : SettingKind.Asset;
    }

    private object? Resolve(Node from)
    {
        object?[] found = [.. Entries.Select(path =>
            Kind == SettingKind.Asset ? Assets.Load(EntryType, path) : ChildAttribute.Resolve(from, path, EntryType))];
        if (!Property.PropertyType.IsArray)
            return found.FirstOrDefault();
        var list = Array.CreateInstance(EntryType, found.Length);
        Array.Copy(found, list, found.Length);
        return list;
    }
}
