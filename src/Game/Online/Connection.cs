using Harborbite.Core.TmNetwork;
using Harborbite.Online.Account;
using Harborbite.Online.Legacy;

namespace Harborbite.Online;

/// <summary>The way to the player's account and to the older user server, whose records hold only what the game itself puts in.</summary>
public static class Connection
{
    private static readonly PerStart<List<ServerEvent>> serverEvents = new(() => []);
    private static readonly PerStart<List<MyEvent>> myEvents = new(() => []);

    extension(Global)
    {
        public static TmFacebookPlayFabManager FBPFmanager => Session.Get<TmFacebookPlayFabManager>();

        public static AgeGateSettings PublisherSettings => Session.Get<AgeGateSettings>();

        public static MessageLogicClient MsgClient => Session.Get<MessageLogicClient>();

        /// <summary>Sends the save to the cloud, if the player is online and logged in.</summary>
        public static void SaveNetData()
        {
            if (CheckNetwork.Check() && Global.FBPFmanager.IsPFLogined(social: false))
                Global.FBPFmanager.StartToUpLoadFile();
        }

        public static List<ServerEvent> ServerEvents => serverEvents.Value;

        public static List<MyEvent> MyEvents => myEvents.Value;

        public static EventRankInf MyEventRank => Session.Get<EventRankInf>();
    }
}
