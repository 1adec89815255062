/*
 * Builds a crowded canvas in code, starts a game on it and hands that to FrameFigures. Build adds
 * the backdrop, the puppets and the front in that order, then the pictures and the texts. Each
 * picture gets one endless tween that moves, turns and scales it together, while the texts stand
 * still.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>More than any level shows: two backdrops, 300 pictures that move, turn and pulse, 60 outlined texts and 5 puppets.</summary>
public sealed class FrameMeasurement : IMeasurement
{
    private const int Pictures = 300;
    private const int Texts = 60;

    private static readonly IReadOnlyList<string> sprites =
    [
        "kitchen/cupcake-cherry-2", "kitchen/cup-full-2", "kitchen/plate-2", "kitchen/coin", "kitchen/heart-like", "kitchen/clock-cook",
        "kitchen-2/dish-beef-steak-cooked-3", "kitchen-3/dish-fish-lemon", "ui/res-diamond", "ui/res-star",
    ];

    private static readonly IReadOnlyList<string> people = ["sailor", "surfer", "tourist", "student", "grandmother"];

    public string Name => "frame";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver(new DriverOptions { Begin = Build });
        return FrameFigures.Measure(game);
    }

    private static void Build()
    {
        var canvas = new Node("Busy");
        canvas.Add<Canvas>();
        Show("kitchen/shop1-back", canvas);
        for (int i = 0; i < people.Count; i++)
        {
            // Spaces the five people evenly about the middle: x is -760, -380, 0, 380 and 760.
            // Another person in the list would stand at 1140, so the spacing has to change with
            // the count.
            var person = new Node(people[i], canvas) { LocalPosition = new Vector2(-760 + 380 * i, -60) };
            person.Add<Puppet>(puppet => puppet.Rig = Assets.Load<Rig>($"people/{people[i]}")).Play("idle");
        }
        Show("kitchen/shop1-front", canvas);

        // Goes through the ten sprites in turn, so each is shown 30 times.
        for (int i = 0; i < Pictures; i++)
            Animate(Show(sprites[i % sprites.Count], canvas));
        for (int i = 0; i < Texts; i++)
        {
            var node = new Node("Text", canvas) { Size = new Vector2(240, 60), LocalPosition = Somewhere() };
            node.Add<Label>(label =>
            {
                // Gives each label a different text, from +0 to +2065.
                label.Text = $"+{i * 35}";
                label.FontSize = 40;
                label.Outline = Color.Rgb(0x1E3A5F);
                label.OutlineWidth = 4;
            });
        }
    }

    private static Node Show(string sprite, Node parent) =>
        new Node(sprite, parent).Add<Image>(image => image.Sprite = Assets.Load<Sprite>(sprite)).Node;

    private static void Animate(Node node)
    {
        // Both ends are picked once, outside Pose, so the picture keeps to one line for as long as
        // it loops.
        Vector2 from = Somewhere();
        Vector2 to = Somewhere();
        // Sets the whole pose from one share of the way: at 0.5 the picture is midway, unturned
        // and at 0.85 of its size.
        void Pose(float share)
        {
            node.LocalPosition = Vector2.Lerp(from, to, share);
            node.Rotation = float.Lerp(-20, 20, share);
            node.Scale = new Vector2(float.Lerp(0.7f, 1, share));
        }

        // Random durations keep the pictures from moving in step with each other.
        Tween.Over(node, Rng.Range(1f, 3f), Pose).Looped(yoyo: true);
    }

    /// <summary>
    /// Stays within 45% of the screen's size on either side of the parent's origin.
    /// </summary>
    private static Vector2 Somewhere() => new Vector2(Rng.Range(-0.45f, 0.45f), Rng.Range(-0.45f, 0.45f)) * View.ScreenSize;
}
