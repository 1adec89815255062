using System.Reflection;
using System.Xml.Linq;

namespace Harborbite.Engine.Templates;

/// <summary>Reads the XML of a template or scene; docs/templates.md describes the format. Mistakes are reported and skipped.</summary>
/// <param name="findTemplate">Gives the root of the template at an asset path, for <c>like</c>.</param>
public sealed class BlueprintReader(
    string file, ComponentCatalog catalog, Func<string, Blueprint?> findTemplate, Action<SourcePlace, string> report)
{
    private const string NameAttribute = "name";
    private const string LikeAttribute = "like";
    private const string PlainObject = "Node";

    public Blueprint Read(XElement root) => ReadObject(root, inherited: null);

    private static bool IsObject(XElement element) => element.Attribute(NameAttribute) is not null || element.Name == PlainObject;

    private static bool IsSetting(XAttribute attribute) => char.IsUpper(attribute.Name.LocalName[0]);

    private Blueprint ReadObject(XElement element, Blueprint? inherited)
    {
        string name = (string?)element.Attribute(NameAttribute) ?? Path.GetFileNameWithoutExtension(file);
        Blueprint model = ReadLike(element) ?? inherited ?? new Blueprint(name, default);
        Blueprint blueprint = model with
        {
            Name = name,
            Place = PlaceOf(element),
            Settings = ReadNodeSettings(element, model.Settings),
        };

        if (element.Name.LocalName is not (PlainObject or "Scene"))
            blueprint = WithComponent(blueprint, element);
        else if (element.Attributes().FirstOrDefault(IsSetting) is { } stray)
            Report(stray, $"\"{stray.Name}\" is a setting of a component; write the component's name in place of {element.Name}");

        int inheritedChildren = blueprint.Children.Count;
        foreach (XElement inner in element.Elements())
            blueprint = IsObject(inner) ? WithChild(blueprint, inner, inheritedChildren) : WithLoneComponent(blueprint, inner);
        return blueprint;
    }

    private Blueprint? ReadLike(XElement element)
    {
        if (element.Attribute(LikeAttribute) is not { } like)
            return null;
        Blueprint? model = findTemplate(Template.FullPath(like.Value));
        if (model is null)
            Report(like, $"there is no template \"{like.Value}\"");
        return model;
    }

    private NodeSettings ReadNodeSettings(XElement element, NodeSettings settings)
    {
        IEnumerable<XAttribute> attributes = element.Attributes()
            .Where(attribute => !IsSetting(attribute))
            .OrderBy(attribute => NodeSettings.Names.IndexOf(attribute.Name.LocalName));
        foreach (XAttribute attribute in attributes)
        {
            string name = attribute.Name.LocalName;
            bool isAssetPath = name == Template.AssetAttribute && element.Parent is null;
            if (NodeSettings.Names.Contains(name))
                Try(attribute, () => settings = settings.With(name, attribute.Value));
            else if (name is not (NameAttribute or LikeAttribute) && !isAssetPath)
                Report(attribute, $"an object has no \"{name}\"; expected one of name, like, {string.Join(", ", NodeSettings.Names)}");
        }
        return settings;
    }

    private Blueprint WithChild(Blueprint parent, XElement element, int inheritedChildren)
    {
        if ((string?)element.Attribute(NameAttribute) is not { } name)
        {
            Report(element, "an object needs a name");
            return parent;
        }

        // Naming an inherited child changes it; any other name adds a child.
        int index = parent.Children.FindIndex(0, inheritedChildren, child => child.Name == name);
        return parent with
        {
            Children = index < 0
                ? parent.Children.Add(ReadObject(element, null))
                : parent.Children.SetItem(index, ReadObject(element, parent.Children[index])),
        };
    }

    private Blueprint WithLoneComponent(Blueprint owner, XElement element)
    {
        if (element.HasElements || !element.Attributes().All(IsSetting))
            Report(element, $"{element.Name} has children or a place of its own, so it is an object and needs a name");
        return WithComponent(owner, element);
    }

    private Blueprint WithComponent(Blueprint owner, XElement element)
    {
        Type[] named = catalog.Named(element.Name.LocalName);
        if (named is not [var type])
        {
            Report(element, named is [] ? $"there is no component \"{element.Name}\"" : $"several components are named \"{element.Name}\"");
            return owner;
        }

        // A component of an inherited one's class, or of a class derived from it, takes its place and keeps its settings.
        int index = owner.Components.FindIndex(component => component.Type.IsAssignableFrom(type));
        var blueprint = new ComponentBlueprint(type, PlaceOf(element), index < 0 ? [] : owner.Components[index].Settings);
        foreach (XAttribute attribute in element.Attributes().Where(IsSetting))
            Try(attribute, () => blueprint = WithSetting(blueprint, attribute));
        return owner with { Components = index < 0 ? owner.Components.Add(blueprint) : owner.Components.SetItem(index, blueprint) };
    }

    private ComponentBlueprint WithSetting(ComponentBlueprint component, XAttribute attribute)
    {
        PropertyInfo[] settable =
            [.. component.Type.GetProperties().Where(p =>
                p.SetMethod is { IsPublic: true } || p.PropertyType.IsAssignableTo(typeof(SignalBase)))];
        PropertyInfo property = Array.Find(settable, p => char.ToUpperInvariant(p.Name[0]) + p.Name[1..] == attribute.Name)
            ?? throw new FormatException(
                $"{component.Type.Name} has no such setting; expected one of {string.Join(", ", settable.Select(p => p.Name))}");
        var setting = new Setting(property, RefersToAttribute.WithNumbers(property, attribute.Value), PlaceOf(attribute));
        return component with { Settings = component.Settings.RemoveAll(old => old.Property.Name == property.Name).Add(setting) };
    }

    private void Try(XAttribute attribute, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException mistake)
        {
            Report(attribute, $"{attribute}: {mistake.Message}");
        }
    }

    private void Report(XObject at, string message) => report(PlaceOf(at), message);

    private SourcePlace PlaceOf(XObject thing) => SourcePlace.Of(file, thing);
}
