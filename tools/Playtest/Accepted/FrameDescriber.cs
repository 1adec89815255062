using System.Text.RegularExpressions;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.Kitchen;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;
using Harborbite.UI;

namespace Harborbite.Playtest.Accepted;

/// <summary>
/// Says in words what the present frame shows, coarsely enough to be the same on every computer. What lies behind an open dialog is
/// left out: another picture shows it.
/// </summary>
public sealed partial class FrameDescriber
{
    /// <summary>Parts the looks of a crowd.</summary>
    internal const string Alternatives = " | ";

    /// <summary>The steps of a place, in pixels.</summary>
    private const float Grid = 20;

    /// <summary>Shifts the steps off the round numbers, at which the last digit of a sum would decide.</summary>
    private const float GridOffset = 0.13f;

    private const float MinOpacity = 0.1f;

    // Off the round numbers that templates use, for the same reason as the grid.
    private const float MinGrey = 0.47f;
    private const float Opaque = 0.87f;
    private const float ShadeOffset = 0.53f;

    /// <summary>More objects of one kind than this are told as one: levels of a map, stages of a season.</summary>
    private const int MaxOfKind = 9;

    /// <summary>The same for objects that have not even names of their own.</summary>
    private const int MaxNamesakes = 3;

    private const string White = " #FFF";
    private const string Click = "click on ";

    private readonly SortedDictionary<string, Looks> parts = new(StringComparer.Ordinal);
    private readonly Dictionary<Node, string> seen = [];

    private FrameDescriber()
    {
        var list = new DrawList();
        list.Collect();
        Node? dialog = PanelSubjects.FindFrontDialog()?.Node;
        bool isBehind = dialog is not null;
        for (int i = 0; i < list.Count; i++)
        {
            Graphic graphic = list[i].Graphic;
            isBehind &= graphic.Node != dialog;

            // What the camera has not reached still belongs to the scene.
            float opacity = list[i].Opacity * graphic.Alpha;
            bool isShown = opacity >= MinOpacity && (graphic.IsInView || !graphic.Node.IsInInterface);
            if (isBehind || !isShown || LookOf(graphic) is not { } drawn)
                continue;
            string look = drawn + ShadeOf(graphic, opacity);
            seen[graphic.Node] = seen.TryGetValue(graphic.Node, out string? other) ? $"{other} + {look}" : look;
        }
    }

    public static SortedDictionary<string, Looks> Describe()
    {
        var describer = new FrameDescriber();
        foreach (Scene scene in Scenes.All)
        {
            foreach (IGrouping<string, Node> kind in scene.Roots.GroupBy(root => KindOf(root.Name)))
            {
                foreach (Node root in kind)
                {
                    bool inCrowd = root.Name != kind.Key || kind.Count() > 1;
                    describer.Describe(root, $"{scene.Name}.{kind.Key}", "", Vector2.Zero, inCrowd);
                }
            }
        }
        return describer.parts;
    }

    /// <summary>Whether a sound's name stands for a click and all that began with it.</summary>
    public static bool IsClick(string sound) => sound.StartsWith(Click);

    /// <summary>The music and the other loops that play, and what has begun to sound since the last picture.</summary>
    public static Looks Listen(Hearing hearing)
    {
        var sounds = new Looks();
        foreach (string name in hearing.Heard.Where(name => !Hearing.IsMusic(name)))
            sounds[KindOf(name)] = "heard";
        foreach (SoundSource source in Scenes.FindAll<SoundSource>())
        {
            if (source is { IsPlaying: true, Loop: true, Volume: > 0, Clip: { } clip })
                sounds[clip.Name] = "plays on";
        }
        foreach ((string target, SortedSet<string> begun) in hearing.Clicks)
            sounds[Click + Canvas().Replace(target, "")] = begun.Count == 0 ? "silent" : string.Join(", ", begun);
        return sounds;
    }

    private static string? LookOf(Graphic graphic) => graphic switch
    {
        HitArea or Label { Text: "" } => null,
        Label label => $"\"{ChangingNumbers().Replace(label.Text.ReplaceLineEndings(" "), "#")}\"{TextColorOf(label)}",
        Image { Fill: < 1 } image => $"{NameOf(image.Sprite)}{TintOf(image)} filled {image.Fill:0.0}",
        Image image => NameOf(image.Sprite) + TintOf(image),
        WorldSprite { Sprite: { } sprite } => sprite.Name + TintOf(graphic),
        Puppet { Rig: { } rig } puppet => $"puppet {rig.Name} {puppet.Current?.Name ?? "at rest"}{TintOf(puppet)}",
        Particles { IsPlaying: true, Sprite: { } sprite } => $"effect {sprite.Name}",
        _ => null,
    };

    private static string NameOf(Sprite? sprite) => sprite?.Name ?? "plain";

    private static string TintOf(Graphic graphic)
    {
        string color = ColorOf(graphic);
        return color == White ? "" : color;
    }

    private static string TextColorOf(Label label) =>
        (label.HasOwnColor ? ColorOf(label) : "") + (label.HasOwnOutline ? $" in{Name(label.Outline)}" : "");

    private static string ColorOf(Graphic graphic) => Name(graphic.Color);

    private static string Name(Color color) => $" #{Digit(color.R):X}{Digit(color.G):X}{Digit(color.B):X}";

    /// <summary>What is neither grey nor pale goes without saying.</summary>
    private static string ShadeOf(Graphic graphic, float opacity) =>
        (graphic.Grey >= MinGrey ? " grey" : "") + (opacity < Opaque ? $" pale {MathF.Floor(opacity * 10 + ShadeOffset) / 10:0.0}" : "");

    private static int Digit(float share) => (int)(Math.Clamp(share, 0, 1) * 15 + 0.4f);

    private static string PlaceOf(Vector2 place)
    {
        int x = Round(place.X);
        int y = Round(place.Y);
        return x == 0 && y == 0 ? "" : $" at {x} {y}";
    }

    private static int Round(float place) => (int)(MathF.Floor((place * View.PixelsPerUnit + GridOffset) / Grid) * Grid);

    /// <summary>Numbers namesakes, and gives the members of a crowd one name.</summary>
    private static IEnumerable<(Node Node, string Name, bool IsCrowd)> NameNodes(IReadOnlyList<Node> nodes)
    {
        HashSet<string> crowds =
        [
            .. nodes.CountBy(node => KindOf(node.Name)).Where(kind => kind.Value > MaxOfKind).Select(kind => kind.Key),
            .. nodes.CountBy(node => node.Name).Where(name => name.Value > MaxNamesakes).Select(name => KindOf(name.Key)),
        ];
        Dictionary<string, int> counts = [];
        foreach (Node node in nodes)
        {
            int count = counts.GetValueOrDefault(node.Name) + 1;
            counts[node.Name] = count;
            if (crowds.Contains(KindOf(node.Name)))
                yield return (node, $"{KindOf(node.Name)}*", true);
            else
                yield return (node, count == 1 ? node.Name : $"{node.Name}#{count}", false);
        }
    }

    /// <summary>Boats and signs of a map bob for ever, and are somewhere else in every play.</summary>
    private static bool IsAdrift(Node node) => !node.IsInInterface && node.GetAbove<ClipPlayer>() is not null;

    private static string KindOf(string name) => Number().Replace(name, "");

    /// <summary>Clocks, and the numbers that tell one version or account from another.</summary>
    [GeneratedRegex(@"\b\d+(:\d\d)+|\b\d+[dhms]\b|\b(?=\w*\d)[\dA-Fa-f]{6,}\b")]
    private static partial Regex ChangingNumbers();

    [GeneratedRegex("^UICanvas/[^/]+/")]
    private static partial Regex Canvas();

    [GeneratedRegex(@"[-\d]+")]
    private static partial Regex Number();

    /// <param name="origin">The place of the nearest object above that is seen.</param>
    private void Describe(Node node, string part, string path, Vector2 origin, bool inCrowd)
    {
        if (!node.Active || node.Get<CountDownItem>() is not null)
            return;
        if (node.Get<WinBase>() is not null)
        {
            part = KindOf(node.Name).TrimEnd('_');
            path = "";
        }
        if (seen.TryGetValue(node, out string? look))
        {
            if (!parts.TryGetValue(part, out Looks? looks))
            {
                looks = new Looks();
                parts[part] = looks;
            }
            if (inCrowd)
                looks[path] = AddToCrowd(looks.GetValueOrDefault(path), WithoutNumbers(look));
            else if (IsAdrift(node))
                looks[path] = look;
            else
                looks[path] = look + PlaceOf(node.Position - origin);
            origin = node.Position;
        }
        foreach ((Node child, string name, bool isCrowd) in NameNodes(node.Children))
            Describe(child, part, path == "" ? name : $"{path}/{name}", origin, inCrowd || isCrowd);
    }

    /// <summary>A text without its numbers, but with its colour.</summary>
    private static string WithoutNumbers(string look)
    {
        if (!look.StartsWith('"'))
            return look;
        int end = look.LastIndexOf('"');
        return Number().Replace(look[..end], "#") + look[end..];
    }

    private static string AddToCrowd(string? looks, string another) =>
        string.Join(Alternatives, (looks?.Split(Alternatives) ?? []).Append(another).Distinct().Order(StringComparer.Ordinal));
}
