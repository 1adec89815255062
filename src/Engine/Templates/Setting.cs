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
        Kind = EntryType switch
        {
            _ when EntryType.IsAssignableTo(typeof(SignalBase)) => SettingKind.Signal,
            _ when EntryType.IsAssignableTo(typeof(IDestroyable)) => SettingKind.Reference,
            _ when Assets.KindOf(EntryType) is not null => SettingKind.Asset,
            _ => SettingKind.Value,
        };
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
        if (Kind == SettingKind.Signal)
            ((SignalBase)Property.GetValue(component)!).Bind(component.Node, Text);
        else
            Property.SetValue(component, Kind == SettingKind.Value ? (Value as Array)?.Clone() ?? Value : Resolve(component.Node));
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
