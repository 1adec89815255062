using Harborbite.Engine.Text;

namespace Harborbite.Playtest.Driving;

/// <summary>The shown objects of the loaded scenes as indented text.</summary>
public static class SceneTree
{
    private const int DefaultLines = 120;

    /// <summary>Leaves out the deepest levels until the rest fits, so that the panels at the end of a big scene are still told.</summary>
    public static string Describe(int maxLines = DefaultLines)
    {
        var lines = Scenes.All
            .SelectMany(scene => scene.Roots.SelectMany(root => Lines(root, 1)).Prepend((Depth: 0, Text: $"[{scene}]")))
            .ToList();
        int deepest = lines.Max(line => line.Depth);
        while (deepest > 2 && lines.Count > maxLines)
        {
            lines.RemoveAll(line => line.Depth == deepest);
            deepest--;
        }
        return string.Join('\n', lines.Select(line => new string(' ', 2 * line.Depth) + line.Text));
    }

    private static string Describe(Component component) =>
        component is Label label ? $"\"{label.Text.ReplaceLineEndings(" ")}\"" : component.GetType().Name;

    private static IEnumerable<(int Depth, string Text)> Lines(Node node, int depth)
    {
        if (!node.Active)
            return [];
        string components = string.Join(", ", node.Components.Select(Describe));
        string text = components.Length == 0 ? node.Name : $"{node.Name} ({components})";
        return node.Children.SelectMany(child => Lines(child, depth + 1)).Prepend((depth, text));
    }
}
