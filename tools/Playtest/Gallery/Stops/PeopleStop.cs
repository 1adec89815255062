using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;
using Harborbite.Resources;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The faces of all guests side by side, calm, happy and angry; and how a guest turns on the way to the counter and off.</summary>
public sealed class PeopleStop : IGalleryStop
{
    private const int Columns = 4;
    private const int Rows = 6;
    private const int OnSheet = Columns * Rows;

    /// <summary>Units of a drawing from the middle of a head to the side of its picture.</summary>
    private const float HeadReach = 150;

    /// <summary>Where the middle of a head lies above a guest's origin.</summary>
    private const float HeadHeight = 395;

    private static readonly Color paper = new(1, 0.945f, 0.863f);
    private static readonly IReadOnlyList<string> expressions = ["neutral", "happy", "angry"];

    /// <summary>The part of the screen where guests come in from the left, and go off, above the counter.</summary>
    private static readonly SKRectI way = new(0, 130, 800, 600);

    private static readonly double[] moments = [0.1, 0.4, 0.7, 0.9, 1, 1.2, 1.5];

    public string Name => "people";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        game.WaitForClearSight();
        foreach ((int index, Rig[] people) in Guests().Chunk(OnSheet).Index())
            TakeFaces(game, album, $"faces-{index + 1}", people);

        game.EnterLevel(new LevelStart(9) { Change = level => level.limits = new() { visitors = 1 } });
        game.Seconds(1.4);
        album.TakeStrip("coming", way, moments, scale: 0.5f);
        game.WaitUntil(() => game.Level.CusManager.CurOnSeatCustomer.Count > 0);
        game.Seconds(2);
        Customer guest = game.Level.CusManager.CurOnSeatCustomer[0];
        guest.ChangeSatisfaction(0.02f * guest.MaxSatisfaction);
        game.WaitUntil(() => !guest.IsSeated);
        album.TakeStrip("going", way, moments, scale: 0.5f);
    }

    /// <summary>Everybody who can walk up to a counter.</summary>
    private static IEnumerable<Rig> Guests()
    {
        using var bundle = new Bundle(Path.Combine(new DriverOptions().ContentFolder, BundleFiles.BuiltIn));
        List<string> entries = [.. bundle.Entries.Where(entry => entry.StartsWith("people/") && entry.EndsWith($".{Rig.Kind}"))];
        return entries.Order(StringComparer.Ordinal).Select(entry => Assets.Load<Rig>(Path.ChangeExtension(entry, null))!)
            .Where(person => person.Find("walk") is not null);
    }

    private static void TakeFaces(GameDriver game, Album album, string name, Rig[] people)
    {
        var sheet = new Node("Sheet") { Layer = HarborbiteGame.SortingLayers[^1] };
        sheet.Add<Canvas>();
        new Node("Paper", sheet) { Size = View.ScreenSize }.Add<Image>().Color = paper;
        Vector2 size = View.ScreenSize / new Vector2(Columns * expressions.Count, Rows);
        for (int i = 0; i < people.Length * expressions.Count; i++)
        {
            (int row, int column) = Math.DivRem(i, Columns * expressions.Count);
            Vector2 middle = size * new Vector2(column + 0.5f, row + 0.5f) - View.ScreenSize / 2;
            var frame = new Node("Head", sheet) { Size = size, LocalPosition = middle with { Y = -middle.Y } };
            frame.Add<Clipping>();
            Puppet person = new Node("Person", frame).Add<Puppet>();
            person.Rig = people[i / expressions.Count];
            float scale = size.X / 2 / HeadReach / person.Rig.Scale;
            person.Node.Scale = new Vector2(scale);
            person.Node.LocalPosition = new Vector2(0, -HeadHeight * scale * person.Rig.Scale);
            person.Play(expressions[i % expressions.Count]);
        }
        game.Frames();
        album.TakeWithoutDescription(name);
        sheet.Destroy();
    }
}
