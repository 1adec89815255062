namespace Harborbite.UI;

/// <summary>Finds objects whose depth below another is not known.</summary>
public static class UIHelper
{
    /// <summary>The first object, hidden or not, at this name or path from the root or from anything below it.</summary>
    public static Node? GetChild(Node root, string name) =>
        root.Branch(includeHidden: true).Select(node => node.Find(name)).FirstOrDefault(found => found is not null);

    public static T? GetChild<T>(Node root, string name) where T : class
    {
        Node? child = GetChild(root, name);
        if (child is null)
            Log.Error($"组件获取失败，没有找到该物体。 物体名[ {name} ]");
        else if (child.Get<T>() is null)
            Log.Error($"组件获取失败，物体无该组件。 物体名[ {name} ] 组件类型[ {typeof(T).Name} ]");
        return child?.Get<T>();
    }
}
