namespace Harborbite.Engine.Objects;

/// <summary>A loaded scene: a name and a list of root objects.</summary>
public sealed class Scene
{
    internal Scene(string name)
    {
        Name = name;
        Top = new Node(this);
    }

    public string Name { get; }

    public IReadOnlyList<Node> Roots => Top.Children;

    internal Node Top { get; }

    public override string ToString() => Name;
}
