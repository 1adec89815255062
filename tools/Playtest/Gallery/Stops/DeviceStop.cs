using Harborbite.Kitchen.Description;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The devices that move, each as a strip of frames after the taps that its kitchen's description lists.</summary>
public sealed class DeviceStop : IGalleryStop
{
    private const double SecondsPerTap = 0.25;

    private int restaurant;

    public string Name => $"device-{restaurant}";

    public IEnumerable<IGalleryStop> Split() =>
        Places.Ask(() => Places.Restaurants().Where(each => KitchenDescription.Of(each).Strips is not []))
            .Select(each => new DeviceStop { restaurant = each });

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        foreach (var strip in KitchenDescription.Of(restaurant).Strips)
        {
            game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = Upgrades.Full });
            game.PlayKitchen(strip.Taps, SecondsPerTap);
            var area = SKRectI.Create((int)strip.Corner.X, (int)strip.Corner.Y, (int)strip.Size.X, (int)strip.Size.Y);
            album.TakeStrip(strip.Name, area, strip.Seconds);
        }
    }
}
