using System.Collections.Immutable;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The devices that move, each as a strip of frames after the tap that sets it to work.</summary>
public sealed class DeviceStop : IGalleryStop
{
    private static readonly ImmutableArray<Strip> strips =
    [
        new("oven", 1, 10, "Batter", SKRectI.Create(1520, 500, 400, 570), [0, 0.12, 0.4, 4.15, 4.5, 5.2]),
        new("salad", 1, 40, "SaladMachine", SKRectI.Create(1520, 430, 400, 460), [0.5, 0.75, 3.12, 3.25, 3.4, 3.8]),
        new("cocktail", 1, 70, null, SKRectI.Create(0, 400, 420, 660), [0.1, 0.28, 0.7, 2, 3, 5]),
        new("shrimp", 1, 70, "Shrimp", SKRectI.Create(400, 500, 340, 280), [0, 0.1, 0.5, 2, 4.2, 5.2]),
        new("pudding", 2, 30, "PuddingMachine", SKRectI.Create(1520, 400, 400, 490), [0, 0.3, 1.5, 2.9, 3.4, 5]),
        new("egg", 2, 60, "Eggs", SKRectI.Create(310, 450, 260, 300), [0.08, 0.2, 0.28, 0.38, 0.55, 1]),
        new("fruit", 2, 60, "FruitMachine", SKRectI.Create(1520, 430, 400, 460), [0.5, 0.75, 3.12, 3.25, 3.4, 3.8]),
        new("tea", 2, 90, "Urn", SKRectI.Create(0, 450, 400, 450), [0.05, 0.4, 1.2, 2, 2.9, 3.5]),
        new("sandwich", 2, 90, "Slicer", SKRectI.Create(1070, 520, 450, 380), [0, 0.2, 0.35, 0.5, 0.65, 2.5]),
        new("champagne", 2, 90, null, SKRectI.Create(1580, 460, 340, 440), [0, 0.15, 0.5, 2, 4, 5.5]),
    ];

    public string Name => "device";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        foreach (var strip in strips)
        {
            game.EnterLevel(new LevelStart(strip.Level, City: strip.City) { Upgrades = Upgrades.Full });
            if (strip.Tap is not null)
                game.Tap($"Kitchen/{strip.Tap}");
            album.TakeStrip(strip.Name, strip.Area, strip.Seconds);
        }
    }

    /// <param name="Tap">None for a device that begins by itself.</param>
    private sealed record Strip(string Name, int City, int Level, string? Tap, SKRectI Area, IReadOnlyList<double> Seconds);
}
