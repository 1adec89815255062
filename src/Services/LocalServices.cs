using Harborbite.Online.Outside;
using Harborbite.Services.Accounts;
using Harborbite.Services.Ads;
using Harborbite.Services.Analytics;
using Harborbite.Services.AppServices;
using Harborbite.Services.Engagement;
using Harborbite.Services.GameServer;
using Harborbite.Services.Notifications;
using Harborbite.Services.Store;

namespace Harborbite.Services;

/// <summary>Gives a start of the game its stand-ins for the outside services. Nothing leaves the computer.</summary>
public static class LocalServices
{
    /// <summary>
    /// The game finds each with <c>Session.Find</c> of its interface. None touches the disk before it is asked something.
    /// </summary>
    public static void Install()
    {
        ServiceFolder.ReadAhead();
        var accounts = new AccountBook();
        Session.Set<IBackend>(new LocalBackend(accounts));
        Session.Set<ISocial>(new LocalSocial());
        Session.Set(new LocalGameServer(accounts));
        var store = new LocalStore();
        Session.Set<IStore>(store);
        Session.Set<IReceiptValidator>(store);
        IAnalyticsSinks events = Session.Set<IAnalyticsSinks>(new EventLog());
        Session.Set<IEngagement>(Session.Set(new LocalEngagement(events)));
        Session.Set<IAppServices>(Session.Set(new LocalAppServices()));
        Session.Set<IAdNetwork>(new LocalAds());
        Session.Set<INotificationCenter>(new LocalNotifications());
    }
}
