using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every station, machine and slot of a kitchen is clicked in turn, for what then stands there and how it sounds.</summary>
public sealed class WorkStop : IGalleryStop
{
    private const int Rounds = 3;

    /// <summary>Between two clicks, so that they are no double click.</summary>
    private const double GapSeconds = 0.5;

    /// <summary>Enough for what cooks, and too little for it to burn.</summary>
    private const double CookSeconds = 6;

    private int restaurant;

    public string Name => $"work-{restaurant}";

    public IEnumerable<IGalleryStop> Split() => Places.Ask(Places.Restaurants).Select(each => new WorkStop { restaurant = each });

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        KitchenDescription kitchen = KitchenDescription.Of(restaurant);
        game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = Upgrades.Full, Change = LetNobodyIn });
        game.Hearing.Forget();
        for (int round = 1; round <= Rounds; round++)
        {
            Click(kitchen.Stations.Select(station => station.Name));
            game.Seconds(CookSeconds);
            Click(kitchen.Machines.Select(machine => machine.Name));
            Click(kitchen.Rows.Select(row => $"{row.Name}/{row.Name}1"));
            album.Describe($"{round}", KitchenDescription.SceneObject);
        }
        album.TakeUntold();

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
