/*
 * Lays related pictures out in a grid on a sheet of paper that covers the screen, and takes one
 * picture of each sheet. Visit goes through the world, the kitchens, and then each city's map and
 * people. The local Sheet method gets its places from CellsOf and fills them with one of the two
 * Show methods, for sprites or for rigs. The people come from a running level, so a level of each
 * city is entered before its people are shown.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Playtest.Driving;
using Harborbite.Resources;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Each family of pictures on one sheet, with every derived look, to hold it against its neighbours.</summary>
public sealed class FamiliesStop : IGalleryStop
{
    private const float Margin = 10;

    private static readonly Color paper = new(1, 0.945f, 0.863f);

    public string Name => "families";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        game.WaitForClearSight();
        // Keeps the levels of ordinary restaurants that are present. It becomes a list because
        // both loops below go through it.
        var levels = CDManager.Table<LevelInfoTable>().Rows
            .Where(level => level.region < Common.ActivityRegionMinValue && AssetsManager.HasRestaurant(level.region)).ToList();

        Sheet("world", PicturesOf(BundleFiles.BuiltIn, "world/"), Show);
        foreach (int restaurant in levels.Select(level => level.region).Distinct())
            Sheet($"kitchen-{restaurant}", KitchenPictures(restaurant), Show);
        // Takes the row that comes last in the table for each city, which is the highest level
        // only if the table is in that order.
        foreach (LevelInfo last in levels.GroupBy(level => level.cityId, (_, all) => all.Last()))
        {
            Sheet($"city-{last.cityId}", MapPictures(last.cityId), Show);
            // The customer templates belong to the level just entered, so this must come before
            // they are read.
            game.EnterLevel(new LevelStart(last.lvl, City: last.cityId));
            var people = game.Level.CusManager.CustomerTemplates.Select(person => Assets.Load<Rig>($"people/{person.Name}")!);
            Sheet($"people-{last.cityId}", [.. people], Show);
        }

        // Builds the sheet on the last sorting layer, above whatever the game shows, so the title
        // or a level may stay open beneath it. An empty family leaves bare paper.
        void Sheet<T>(string name, List<T> family, Action<Node, T> show)
        {
            var sheet = new Node("Sheet") { Layer = HarborbiteGame.SortingLayers[^1] };
            sheet.Add<Canvas>();
            new Node("Paper", sheet) { Size = View.ScreenSize }.Add<Image>().Color = paper;
            foreach ((Node cell, T member) in CellsOf(sheet, family.Count).Zip(family))
                show(cell, member);
            // The new nodes need to be drawn before the picture is taken.
            game.Frames();
            album.TakeWithoutDescription(name);
            // Otherwise this sheet would stay on the same layer as the next one.
            sheet.Destroy();
        }
    }

    /// <summary>
    /// Restaurant 1 has no bundle of its own here: its pictures are picked out of the common one by
    /// their path.
    /// </summary>
    private static List<Sprite> KitchenPictures(int restaurant) =>
        restaurant == 1 ? PicturesOf("common", "kitchen/") : Assets.LoadAll<Sprite>($"gamescene{restaurant}_res");

    private static List<Sprite> MapPictures(int city) =>
        city == 1
            ? PicturesOf(BundleFiles.BuiltIn, "map/city1-")
            : Assets.LoadAll<Sprite>($"{Common.GetCitySceneName(city, lowerCase: true)}_res");

    /// <summary>
    /// The bundle is opened just for its list of names, while the pictures themselves come through
    /// Assets, which wants paths without an extension. The list is complete before the bundle is
    /// disposed of.
    /// </summary>
    private static List<Sprite> PicturesOf(string file, string beginning)
    {
        using var bundle = new Bundle(Path.Combine(new DriverOptions().ContentFolder, file));
        return [.. bundle.Entries.Where(entry => entry.StartsWith(beginning) && entry.EndsWith($".{Sprite.Kind}"))
            .Select(entry => Assets.Load<Sprite>(Path.ChangeExtension(entry, null))!)];
    }

    /// <summary>
    /// Chooses columns so that cells come out roughly square. On a screen twice as wide as high, 10
    /// pictures need the root of 20, rounded up to 5 columns, and so 2 rows.
    /// </summary>
    private static IEnumerable<Node> CellsOf(Node sheet, int count)
    {
        int columns = (int)Math.Ceiling(Math.Sqrt(count * View.ScreenSize.X / View.ScreenSize.Y));
        Vector2 size = View.ScreenSize / new Vector2(columns, MathF.Ceiling((float)count / columns));
        for (int i = 0; i < count; i++)
        {
            // Picture 7 of those 10 is in column 2, row 1, both counted from 0. Its middle is at
            // half the width and three quarters of the height, which is (0, 0.25) of the screen
            // from the centre. Y is then turned round, because rows count downwards and the node's
            // Y points up.
            Vector2 middle = size * new Vector2(i % columns + 0.5f, i / columns + 0.5f) - View.ScreenSize / 2;
            yield return new Node("Cell", sheet) { Size = size - new Vector2(Margin), LocalPosition = middle with { Y = -middle.Y } };
        }
    }

    private static void Show(Node cell, Sprite picture)
    {
        Image image = cell.Add<Image>();
        image.Sprite = picture;
        image.Fit = ImageFit.KeepAspect;
    }

    private static void Show(Node cell, Rig person)
    {
        Puppet puppet = new Node("Person", cell).Add<Puppet>();
        puppet.Rig = person;
        Rect reach = puppet.RestBounds;
        // The height alone sets the scale. Bounds 400 high in a cell 200 high give 0.5.
        float scale = cell.Size.Y / reach.Height;
        puppet.Node.Scale = new Vector2(scale);
        // Moves the middle of the scaled bounds to the cell's middle, since a rig's origin need
        // not be there. A middle at (10, 200) with scale 0.5 gives (-5, -100).
        puppet.Node.LocalPosition = -reach.At(new Vector2(0.5f)) * scale;
    }
}
