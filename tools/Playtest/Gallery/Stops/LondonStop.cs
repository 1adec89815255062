/*
 * Photographs London, once as a regular city visit through the base class and once for the bridge,
 * which is pictured closed and then with its reward.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

public sealed class LondonStop() : CityVisit(EWorldType.WT_London, "london", 2, 5, 6, 7, 9);

/// <summary>The opening of London's bridge.</summary>
public sealed class LondonBridgeStop : IGalleryStop
{
    public string Name => "london-bridge";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity((int)EWorldType.WT_London, keys: 39);
        game.WaitForQuietMap();
        // From 39 keys, winning level 40 is the step that readies the bridge.
        game.ReturnFromWin(40);
        game.Seconds(4);
        game.WaitForQuietMap();
        album.Take("closed");
        game.TapWhenReady("Quset");
        album.TakeAfter(4.7, "reward");
    }
}
