using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The title as a new player first sees it.</summary>
public sealed class TitleStop : IGalleryStop
{
    public string Name => "title";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForScene("StartUp");
        game.Seconds(2);
        album.Take();
    }
}
