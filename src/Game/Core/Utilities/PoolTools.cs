using Harborbite.Engine.Templates;

namespace Harborbite.Core.Utilities;

/// <summary>Keeps hidden objects for reuse, by key. An empty key means the template's name. The objects die with their scene.</summary>
public sealed class PoolTools
{
    private readonly Dictionary<string, List<Node>> waiting = [];
    private Node? root;

    public PoolTools() => Scenes.Unloaded += _ => ForgetDestroyed();

    public static PoolTools GetInstance() => Session.Get<PoolTools>();

    /// <summary>Fills the pool up to <paramref name="count"/> waiting objects.</summary>
    public void CachePools(Template template, int count, string? key = null)
    {
        key = KeyOf(template, key);
        while (GetOrAddList(key).Count < count)
            RecycleObj(key, Make(template, key));
    }

    /// <summary>The newest waiting object, or a new active one if none waits.</summary>
    /// <param name="take">False only looks: a waiting object stays in the pool, hidden.</param>
    public Node GetObj(Template template, string? key = null, bool take = true)
    {
        key = KeyOf(template, key);
        List<Node> list = GetOrAddList(key);
        if (list.Count == 0)
            return Make(template, key);
        Node newest = list[^1];
        if (take)
        {
            list.RemoveAt(list.Count - 1);
            newest.Name = key;
            newest.Active = true;
        }
        return newest;
    }

    public void RecycleObj(Node node) => RecycleObj(node.Name, node);

    public void RecycleObj(string key, Node node)
    {
        root = root.Alive() ?? new Node("ObjsPool");
        node.Active = false;
        node.SetParent(root, keepWorldPlace: true);
        GetOrAddList(key).Add(node);
    }

    /// <summary>Forgets the waiting objects without destroying them.</summary>
    public void ClearItem() => waiting.Clear();

    private static string KeyOf(Template template, string? key) => string.IsNullOrEmpty(key) ? template.Name : key;

    private static Node Make(Template template, string key) => template.Instantiate(active: true, prepare: node => node.Name = key);

    private void ForgetDestroyed()
    {
        if (root.IsAlive())
            return;
        root = null;
        waiting.Clear();
    }

    private List<Node> GetOrAddList(string key)
    {
        if (!waiting.TryGetValue(key, out List<Node>? list))
        {
            list = [];
            waiting[key] = list;
        }
        list.RemoveAll(static node => node.IsDestroyed);
        return list;
    }
}
