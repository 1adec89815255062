using System.Runtime.InteropServices;
using Harborbite.Engine.Templates;

namespace Harborbite.Engine.Objects;

/// <summary>An object of a scene: a name, a place in the tree, a rectangle, and the components that give it looks and behaviour.</summary>
public sealed partial class Node : IDestroyable
{
    private readonly List<Node> children = [];
    private readonly List<Component> components = [];
    private readonly Scene? sceneOfTop;
    private Node? parent;
    private bool active;

    /// <summary>Makes an empty object below <paramref name="parent"/>, or as a root of the active scene.</summary>
    public Node(string name, Node? parent = null, bool active = true)
    {
        Name = name;
        this.active = active;
        this.parent = parent ?? Scenes.Active.Top;
        this.parent.children.Add(this);
        IsDestroyed = this.parent.IsDestroyed;
        IsActiveInTree = active && this.parent.IsActiveInTree;
    }

    /// <summary>Makes the unseen object that holds a scene's roots.</summary>
    internal Node(Scene scene)
    {
        Name = scene.Name;
        sceneOfTop = scene;
        active = true;
        IsActiveInTree = true;
    }

    public string Name { get; set; }

    public string? Tag { get; set; }

    /// <summary>The object above this one; null for a root of a scene.</summary>
    public Node? Parent => parent?.sceneOfTop is null ? parent : null;

    public Node Root => Parent?.Root ?? this;

    public Scene Scene => sceneOfTop ?? parent!.Scene;

    /// <summary>The objects below this one, back to front. Walk it by index in code that runs every frame.</summary>
    public IReadOnlyList<Node> Children => children;

    public IReadOnlyList<Component> Components => components;

    public bool IsDestroyed { get; private set; }

    /// <summary>The object's own switch. It is shown and stepped only if all objects above it are active too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (value == active || IsDestroyed)
                return;
            active = value;
            RefreshActivity();
        }
    }

    public bool IsActiveInTree { get; private set; }

    /// <summary>The place among the parent's children: 0 is drawn first, behind the others.</summary>
    public int SiblingIndex
    {
        get => parent!.children.IndexOf(this);
        set
        {
            if (parent!.children.Remove(this))
                parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
        }
    }

    /// <summary>The names from the scene's root down to this object, joined by "/".</summary>
    public string Path => Parent is { } above ? $"{above.Path}/{Name}" : Name;

    /// <summary>The same without the cost of a list's interface, for code that walks the whole tree. Nothing may join meanwhile.</summary>
    internal ReadOnlySpan<Node> ChildSpan => CollectionsMarshal.AsSpan(children);

    /// <inheritdoc cref="ChildSpan"/>
    internal ReadOnlySpan<Component> ComponentSpan => CollectionsMarshal.AsSpan(components);

    /// <summary>What the object was built from, if it came out of a template or a scene.</summary>
    internal Blueprint? Origin { get; set; }

    private bool ShouldBeActiveInTree => active && parent?.IsActiveInTree != false;

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>Moves the object below another, as its last child, or with null to the roots of its scene.</summary>
    /// <param name="keepWorldPlace">True leaves it where it is seen; false keeps its local values.</param>
    public void SetParent(Node? newParent, bool keepWorldPlace = false)
    {
        newParent ??= Scene.Top;
        if (IsDestroyed)
            return;
        if (newParent.IsWithin(this))
            throw new InvalidOperationException($"{Path} cannot become a child of {newParent.Path}, which lies within it.");
        if (newParent.IsDestroyed)
        {
            Destroy();
            return;
        }

        Vector2 position = Position;
        float rotation = WorldRotation;
        Vector2 scale = WorldScale;
        Vector2 size = Size;
        parent!.children.Remove(this);
        parent = newParent;
        parent.children.Add(this);
        MarkMoved();
        if (keepWorldPlace)
            PlaceInWorld(position, rotation, scale, size);
        RefreshActivity();
    }

    /// <summary>Lets the object outlive every change of scene, as a root of its own.</summary>
    public void MakePersistent() => SetParent(Scenes.Persistent.Top, keepWorldPlace: true);

    /// <summary>Whether this is <paramref name="ancestor"/> or lies somewhere below it.</summary>
    public bool IsWithin(Node ancestor) => this == ancestor || (parent?.IsWithin(ancestor) ?? false);

    /// <summary>Adds a component. If the object is active, the component's creation runs before this returns.</summary>
    /// <param name="configure">Gives the component its settings before its creation runs.</param>
    public T Add<T>(Action<T>? configure = null) where T : Component, new()
    {
        var component = new T();
        Attach(component);
        ChildAttribute.Bind(component);
        configure?.Invoke(component);
        component.RefreshActivity();
        return component;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Builds this object anew from its template, as it was written there, below <paramref name="newParent"/>.</summary>
    public Node Copy(Node? newParent)
    {
        if (Origin is null)
            throw new InvalidOperationException($"{Path} was made in code; only objects out of templates can be copied.");
        return Origin.Instantiate(newParent);
    }

    /// <summary>Destroys the object, its components and all below it, at once.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        List<Component> dying = [];
        MarkDestroyed(dying);
        parent?.children.Remove(this);
        foreach (Component component in dying)
            component.End();
    }

    public void DestroyAfter(float seconds) => Session.Get<Scheduler>().CallLater(this, seconds, Destroy);

    public void DestroyChildren()
    {
        foreach (Node child in children.ToArray())
            child.Destroy();
    }

    public override string ToString() => Path;

    internal void Attach(Component component)
    {
        components.Add(component);
        component.AttachTo(this);
    }

    internal void Detach(Component component) => components.Remove(component);

    private void MarkDestroyed(List<Component> dying)
    {
        IsDestroyed = true;
        IsActiveInTree = false;
        dying.AddRange(components);
        foreach (Node child in children)
            child.MarkDestroyed(dying);
    }

    private void RefreshActivity()
    {
        if (IsActiveInTree == ShouldBeActiveInTree)
            return;

        // The whole branch is switched before any callback runs, so that each sees the tree as it will be.
        List<Component> affected = [];
        SpreadActivity(affected);
        foreach (Component component in Lifecycle.InOrder(affected))
            component.RefreshActivity();
    }

    private void SpreadActivity(List<Component> affected)
    {
        IsActiveInTree = ShouldBeActiveInTree;
        affected.AddRange(components);
        foreach (Node child in children)
        {
            if (child.active)
                child.SpreadActivity(affected);
        }
    }
}
