using Harborbite.Online;

namespace Harborbite.Core;

/// <summary>The manager that outlives every scene: start-up, scene changes, the clock, and what subsystems leave for each other.</summary>
public sealed partial class Global : Component
{
    public static TmFacebookPlayFabManager FBPFmanager => Session.Get<TmFacebookPlayFabManager>();

    /// <summary>Sends the save to the cloud, if the player is online and logged in.</summary>
    public static void SaveNetData()
    {
        if (TmNetwork.CheckNetwork.Check() && FBPFmanager.IsPFLogined(social: false))
            FBPFmanager.StartToUpLoadFile();
    }
}
