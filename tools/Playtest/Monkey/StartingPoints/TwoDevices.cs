using Harborbite.Core;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>A player on the map who is signing in, while another device has changed the cloud copy.</summary>
public sealed class TwoDevices : IStartingPoint
{
    public string Name => "two-devices";

    public void Reach(GameDriver game)
    {
        game.WaitForLogin();
        game.EnterCity(keys: 3);
        game.WaitForQuietMap();
        Global.SaveNetData();
        game.Seconds(0.5);
        game.PlayElsewhere(copy => copy.PlayerDiamons = 500);
        Global.FBPFmanager.StartToLoginFacebook();
    }
}
