using Harborbite.Online.Gifts;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A map with everything at its edges.</summary>
public sealed class EventsStop : IGalleryStop
{
    public string Name => "events";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        PushGiftManager.Instance.AddGiftInfo(new PushGiftInfo(RewardGiftType.RGT_DDNAGift, "Ahoy", new() { ["100401"] = "5" }));
        game.WaitForQuietMap();
        game.Seconds(1.5);
        album.Take("map");
        EventEdges.Fill();
        game.Seconds(0.5);
        album.Take("full-map");
    }
}
