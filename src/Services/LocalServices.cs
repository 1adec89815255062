using Harborbite.Online;
using Harborbite.Services.Accounts;
using Harborbite.Services.Engagement;
using Harborbite.Services.GameServer;
using Harborbite.Services.Store;

namespace Harborbite.Services;

/// <summary>Gives a start of the game its stand-ins for the outside services. Nothing leaves the computer.</summary>
public static class LocalServices
{
    /// <summary>The game finds each with <c>Session.Find</c> of its interface. None touches the disk before it is asked something.</summary>
    public static void Install()
    {
        var accounts = new AccountBook();
        Session.Set<IBackend>(new LocalBackend(accounts));
        Session.Set<ISocial>(new LocalSocial());
        Session.Set(new LocalGameServer(accounts));
        Session.Set<IEngagement>(new LocalEngagement());
        var store = new LocalStore();
        Session.Set<IStore>(store);
        Session.Set<IReceiptValidator>(store);
    }
}
