using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;

namespace Harborbite.Tutorial.Overlay;

/// <summary>Says where on the screen an object is.</summary>
public static class ScreenArea
{
    /// <summary>Its tap area, or else its rectangle, or else all its pictures together.</summary>
    public static Rect Of(Node node)
    {
        Rect? area = node.Get<HitArea>()?.Bounds ?? (node.Size == Vector2.Zero ? null : node.Rect);
        Rect world = area?.Transform(node.ToWorld) ?? Pictures(node) ?? new Rect(node.Position, node.Position);
        return world.Transform(node.View.WorldToScreen);
    }

    private static Rect? Pictures(Node node)
    {
        Rect? all = (node.Get<Image>()?.Bounds ?? node.Get<Puppet>()?.RestBounds)?.Transform(node.ToWorld);
        for (int i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i].Active && Pictures(node.Children[i]) is { } part)
                all = all?.Union(part) ?? part;
        }
        return all;
    }
}
