namespace Harborbite.Engine.Objects;

// Finding objects and components from an object. Names are case-sensitive; searches go depth first, in child order.
public sealed partial class Node
{
    /// <summary>The object at a path such as "BG/CloseBtn" below this one, hidden or not. "." is this one, ".." its parent.</summary>
    public Node? Find(string path)
    {
        Node? found = this;
        foreach (Range step in path.AsSpan().Split('/'))
            found = found?.Follow(path.AsSpan(step));
        return found;
    }

    public T? Find<T>(string path) where T : class => Find(path)?.Get<T>();

    /// <summary>As <see cref="Find(string)"/>, for an object that has to be there.</summary>
    public Node Child(string path) => Find(path) ?? throw new InvalidOperationException($"{Path} has no child \"{path}\".");

    public T Child<T>(string path) where T : class => Child(path).Require<T>();

    /// <summary>This object's first component of the type.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
        {
            if (component is T match)
                return match;
        }
        return null;
    }

    public T Require<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"{Path} has no {typeof(T).Name}.");

    /// <summary>The nearest component of the type on this object or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? parent?.GetAbove<T>();

    /// <summary>The first component of the type on this object or below it.</summary>
    public T? GetBelow<T>(bool includeHidden = false) where T : class
    {
        if (Get<T>() is { } match)
            return match;
        foreach (Node child in children)
        {
            if (!includeHidden && !child.active)
                continue;
            if (child.GetBelow<T>(includeHidden) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All components of the type on this object and below it.</summary>
    public List<T> AllBelow<T>(bool includeHidden = false) where T : class =>
        [.. Branch(includeHidden).SelectMany(node => node.components).OfType<T>()];

    /// <summary>This object and all below it.</summary>
    public IEnumerable<Node> Branch(bool includeHidden = false)
    {
        Stack<Node> pending = new([this]);
        while (pending.TryPop(out Node? node))
        {
            yield return node;
            for (int i = node.children.Count - 1; i >= 0; i--)
            {
                if (includeHidden || node.children[i].active)
                    pending.Push(node.children[i]);
            }
        }
    }

    private Node? Follow(ReadOnlySpan<char> step)
    {
        if (step is "." or "")
            return this;
        if (step is "..")
            return parent;
        foreach (Node child in children)
        {
            if (step.SequenceEqual(child.Name))
                return child;
        }
        return null;
    }
}
