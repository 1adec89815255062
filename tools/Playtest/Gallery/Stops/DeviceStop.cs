/*
 * Records moving kitchen devices as strips of frames. Split makes one stop for each restaurant
 * whose kitchen description lists strips, and it alone fills in the restaurant that Name and Visit
 * rely on. Visit then enters a level, plays the taps and records the area, strip by strip.
 */
using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The devices that move, each as a strip of frames after the taps that its kitchen's description lists.</summary>
public sealed class DeviceStop : IGalleryStop
{
    private const double SecondsPerTap = 0.25;
    internal const int SecondsPerLevel = 600;

    private int restaurant;

    public string Name => $"device-{restaurant}";

    public IEnumerable<IGalleryStop> Split() =>
        Places.ReadList(() => Places.Restaurants().Where(each => KitchenDescription.Of(each).Strips is not []))
            .Select(each => new DeviceStop { restaurant = each });

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        foreach (var strip in KitchenDescription.Of(restaurant).Strips)
        {
            // The level is entered anew for each strip, so that the taps of one strip don't change
            // the start of the next.
            game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = Upgrades.Full, Change = LetLast });
            game.PlayKitchen(strip.Taps, SecondsPerTap);
            var area = SKRectI.Create((int)strip.Corner.X, (int)strip.Corner.Y, (int)strip.Size.X, (int)strip.Size.Y);
            album.TakeStrip(strip.Name, area, strip.Seconds, branch: KitchenDescription.SceneObject);
            // A level that ended early is noted as a flaw and the remaining strips are still
            // taken.
            if (!GameInstance.IsRunning)
                album.Flaws.Add($"{strip.Name}: the level was over before the strip was");
        }
    }

    /// <summary>Some devices change only after a while, and nobody is served meanwhile.</summary>
    internal static void LetLast(LevelInfo row)
    {
        // Both objects are replaced whole, so no other goal or limit from the level's row can end
        // it sooner.
        row.goals = new Goals { time = SecondsPerLevel };
        row.limits = new Limits();
    }
}
