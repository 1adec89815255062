using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>
/// A kitchen without guests, at rest with its first, its later and all upgrades. Then every station, machine and slot is clicked in turn,
/// for what stands there afterwards and how it sounds.
/// </summary>
public sealed class WorkStop : IGalleryStop
{
    private const int Rounds = 3;

    /// <summary>Between two clicks, so that they are no double click.</summary>
    private const double GapSeconds = 0.5;

    /// <summary>Enough for what cooks, and too little for it to burn.</summary>
    private const double CookSeconds = 6;

    /// <summary>After these, all that fills itself is full.</summary>
    private const double RestSeconds = 15;

    private int restaurant;

    public string Name => $"work-{restaurant}";

    public IEnumerable<IGalleryStop> Split() => Places.ReadList(Places.Restaurants).Select(each => new WorkStop { restaurant = each });

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        KitchenDescription kitchen = KitchenDescription.Of(restaurant);
        Settle(0, Upgrades.AsSaved, "new");
        Settle(2.0 / 3, Upgrades.Recommended, "grown");
        Settle(1, Upgrades.Full, "full");
        for (int round = 1; round <= Rounds; round++)
        {
            Click(kitchen.Stations.Select(station => station.Name));
            game.Seconds(CookSeconds);
            Click(kitchen.Machines.Select(machine => machine.Name));
            Click(kitchen.Rows.Select(row => $"{row.Name}/{row.Name}1"));
            album.Describe($"{round}", KitchenDescription.SceneObject);
        }
        album.TakeWithoutDescription();

        void Settle(double progress, Upgrades upgrades, string name)
        {
            game.EnterLevel(Places.LevelOf(restaurant, progress) with { Upgrades = upgrades, Change = LetNobodyIn });
            game.Seconds(RestSeconds);
            album.Describe(name, KitchenDescription.SceneObject);
        }

        void Click(IEnumerable<string> fixtures)
        {
            foreach (string path in fixtures.Select(name => $"{KitchenDescription.SceneObject}/{name}").Where(game.IsShown))
            {
                game.Tap(path);
                game.Seconds(GapSeconds);
            }
        }
    }

    private static void LetNobodyIn(LevelInfo row)
    {
        DeviceStop.LetLast(row);
        row.orders.startWait = DeviceStop.SecondsPerLevel;
    }
}
