using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>All kitchens on one sheet in grey, before the upgrades that bring emblems.</summary>
public sealed class KitchensInGreyStop : IGalleryStop
{
    /// <summary>The part of the screen below the bar.</summary>
    private static readonly SKRect room = new(0, 90, Snapshot.FullWidth, 1080);

    public string Name => "kitchens-in-grey";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        List<int> restaurants = Places.Restaurants();
        using var sheet = new GreySheet(restaurants.Count, room, new SKSizeI(640, 330));
        foreach (int restaurant in restaurants)
        {
            game.EnterLevel(Places.LevelOf(restaurant));
            sheet.Add();
        }
        album.TakeSheet(sheet.Picture);
    }
}
