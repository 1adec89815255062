using System.Collections.Immutable;

namespace Harborbite.Engine.Templates;

/// <summary>One component of a <see cref="Blueprint"/>, with its settings.</summary>
public sealed record ComponentBlueprint(Type Type, SourcePlace Place, ImmutableList<Setting> Settings);

/// <summary>One object of a template or scene, with all that lies below it, after every inclusion has been worked in.</summary>
public sealed record Blueprint(string Name, SourcePlace Place)
{
    public NodeSettings Settings { get; init; } = new();

    public ImmutableList<ComponentBlueprint> Components { get; init; } = [];

    public ImmutableList<Blueprint> Children { get; init; } = [];

    /// <summary>Builds the objects. If they come to be active, all their creations have run when this returns.</summary>
    /// <param name="active">Overrides the template's own switch.</param>
    /// <param name="prepare">Runs when all settings are in place, before any creation.</param>
    public Node Instantiate(Node? parent, bool? active = null, Action<Node>? prepare = null)
    {
        List<(Component, ComponentBlueprint)> made = [];
        Node node = Build(parent, active: false, made);
        Configure(made);
        prepare?.Invoke(node);
        node.Active = active ?? Settings.Active;
        return node;
    }

    internal void InstantiateChildren(Node hiddenParent)
    {
        List<(Component, ComponentBlueprint)> made = [];
        foreach (Blueprint child in Children)
            child.Build(hiddenParent, child.Settings.Active, made);
        Configure(made);
    }

    /// <summary>The plain value that the template gives to a setting of this object's <typeparamref name="T"/>, if any.</summary>
    public object? ValueOf<T>(string property) where T : Component =>
        Components.Find(component => component.Type.IsAssignableTo(typeof(T)))?.Settings
            .Find(setting => setting.Property.Name == property)?.Value;

    /// <summary>The assets that the settings of this branch name.</summary>
    public IEnumerable<(Type Type, string Path)> AssetReferences()
    {
        IEnumerable<Setting> settings = Components.SelectMany(component => component.Settings);
        foreach (Setting setting in settings.Where(setting => setting.Kind == SettingKind.Asset))
        {
            foreach (string path in setting.Entries)
                yield return (setting.EntryType, path);
        }
        foreach ((Type Type, string Path) reference in Children.SelectMany(child => child.AssetReferences()))
            yield return reference;
    }

    private static void Configure(List<(Component, ComponentBlueprint)> made)
    {
        foreach ((Component component, _) in made)
            ChildAttribute.Bind(component);
        foreach ((Component component, ComponentBlueprint blueprint) in made)
        {
            foreach (Setting setting in blueprint.Settings)
                setting.Apply(component);
        }
    }

    private Node Build(Node? parent, bool active, List<(Component, ComponentBlueprint)> made)
    {
        var node = new Node(Name, parent, active) { Origin = this };
        Settings.Apply(node);
        foreach (ComponentBlueprint blueprint in Components)
        {
            var component = (Component)Activator.CreateInstance(blueprint.Type, nonPublic: true)!;
            node.Attach(component);
            made.Add((component, blueprint));
        }
        foreach (Blueprint child in Children)
            child.Build(node, child.Settings.Active, made);
        return node;
    }
}
