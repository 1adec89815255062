using Harborbite.Analytics;
using Harborbite.Engagement;
using Harborbite.GameAds;
using Harborbite.Online.Account;
using Harborbite.Resources;

namespace Harborbite.Shell;

/// <summary>Starts the outside services, once in a run, and then the check of the game's content.</summary>
public sealed class StartUp : Component
{
    protected override void Start()
    {
        if (!Global.IsOnTitle || Global.IsBackToStart)
            return;
        TmFacebookPlayFabManager.InitializeFB();
        DataAnalysis.InitializeServices();
        Node.Require<ResourceManager>().Init();
    }
}

/// <summary>The start of the services that hear what the player does.</summary>
public static class ServicesStart
{
    extension(DataAnalysis)
    {
        /// <summary>Starts engagement, ads and the app services. The other sinks need no start.</summary>
        public static void InitializeServices()
        {
            DDNAManager.Init();
            AdsManager.Initialize();
            FirebaseManager.Initialize();
        }
    }
}
