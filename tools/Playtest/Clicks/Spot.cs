using Harborbite.Core;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Gallery;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Playtest.Clicks;

/// <summary>A button in one of a stop's pictures, or the back key there.</summary>
/// <param name="Picture">Its place among those that the stop takes.</param>
/// <param name="Name">The button's, and the same for the rows of a list and the levels of a map.</param>
/// <param name="Places">Where on the button to click; empty for the back key.</param>
public sealed record Spot(IGalleryStop Stop, int Picture, string Name, IReadOnlyList<Vector2> Places)
{
    /// <summary>Of alike buttons, as a list has them, those so far apart are tried: what follows has its own place.</summary>
    private const float Apart = 250;

    /// <summary>From the button's middle, as shares of its height.</summary>
    private static readonly IReadOnlyList<float> heights = [0, -0.35f, 0.35f];

    public bool IsBackKey => Places.Count == 0;

    /// <summary>Those of the present picture. Spots with the same key are alike.</summary>
    public static IEnumerable<(string Key, Spot Spot)> FindAll(IGalleryStop stop, int picture)
    {
        foreach ((Button button, Vector2 middle) in ButtonsInReach())
        {
            float height = Aim.SizeOnScreen(button.Node).Y;
            List<Vector2> places = [.. heights.Select(share => middle + new Vector2(0, share * height))];
            places.RemoveAll(place => HitTest.PressedAt(place) != button.Node);

            // A dialog that serves for several things has other words on its button for each, or only a price.
            bool hasWords = button.Node.GetBelow<Label>()?.Text.Any(char.IsLetter) == true;
            string name = NameOf(button.Node);
            yield return ($"{name} {middle / Apart:0} {hasWords}", new Spot(stop, picture, name, places));
        }
        string front = PanelSubjects.FindFrontDialog()?.Node.Name ?? $"{Scenes.Kind}";
        yield return (front, new Spot(stop, picture, $"Escape in {front}", []));
    }

    /// <summary>The buttons that a click in their middle would reach, whether or not they hear it yet.</summary>
    public static List<(Button Button, Vector2 Middle)> ButtonsInReach() => HitTest.WithSnapshot(() =>
    {
        List<(Button Button, Vector2 Middle)> found = [];
        foreach (Button button in Scenes.FindAll<Button>())
        {
            if (button is not { IsRunning: true, Interactable: true, HasListener: true } || FillsScreen(button.Node))
                continue;
            Vector2 middle = Aim.MiddleOf(button.Node);
            if (HitTest.PressedAt(middle) == button.Node)
                found.Add((button, middle));
        }
        return found;
    });

    public static bool FillsScreen(Node node) => Aim.SizeOnScreen(node).X >= View.ScreenSize.X;

    public static string NameOf(Node node) => string.Concat(node.Path.Where(letter => !char.IsAsciiDigit(letter)));

    public override string ToString() => $"{Name} ({Stop.Name}, picture {Picture + 1})";
}
