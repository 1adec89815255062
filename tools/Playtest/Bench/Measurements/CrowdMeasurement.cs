/*
 * Starts a game on a stage made in code and leaves the measuring to FrameFigures. Build puts each
 * picture, puppet and text on a node from Wanderer, which keeps that node moving between two
 * random places, so the load does not come to rest while frames are measured.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The engine under a made-up load above that of any screen: 300 moving pictures, 60 outlined texts and 5 puppets.</summary>
public sealed class CrowdMeasurement : IMeasurement
{
    private const int Pictures = 300;
    private const int Texts = 60;
    private const int Puppets = 5;

    private static readonly IReadOnlyList<string> sprites =
        ["map/title-steak", "map/title-cupcake", "map/title-prawns", "map/gull", "map/sparkle", "map/boat-sail"];

    public string Name => "crowd";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver(new DriverOptions { Begin = Build });
        return FrameFigures.Of(game);
    }

    private static void Build()
    {
        var stage = new Node("Crowd");
        stage.Add<Canvas>();
        for (var i = 0; i < Pictures; i++)
        {
            var picture = Wanderer(stage).Add<Image>(image => image.Sprite = Assets.Load<Sprite>(Rng.Pick(sprites)));
            // Half the sprite's own size; the sprite has to be set before this line reads it.
            picture.Node.Size = picture.Sprite!.Size / 2;
            // Runs beside the node's movement, so a picture turns and travels at once, each in its
            // own random time.
            picture.Node.TurnTo(Rng.Range(-40f, 40f), Rng.Range(1f, 3f)).Looped(yoyo: true);
        }
        for (var i = 0; i < Puppets; i++)
            Wanderer(stage).Add<Puppet>(puppet => (puppet.Rig, puppet.AutoPlay) = (Assets.Load<Rig>("people/ruz"), "wave"));
        for (var i = 0; i < Texts; i++)
            Wanderer(stage).Add<Label>(label => (label.Style, label.Text) = (LabelStyle.Amount, $"+{Rng.Range(1, 10_000)} coins"));
    }

    /// <summary>
    /// Returns the node already on its way back and forth, so that the caller only has to add what
    /// it shows.
    /// </summary>
    private static Node Wanderer(Node stage)
    {
        var node = new Node("Wanderer", stage) { LocalPosition = AnyPlace() };
        node.MoveLocalTo(AnyPlace(), Rng.Range(2f, 6f)).Looped(yoyo: true);
        return node;
    }

    /// <summary>
    /// Centred on the stage's origin: values of 0.75 and 0.5 give a quarter of the screen's width
    /// to one side and no offset in height.
    /// </summary>
    private static Vector2 AnyPlace() => new Vector2(Rng.Value - 0.5f, Rng.Value - 0.5f) * View.ScreenSize;
}
