using Harborbite.Online.Legacy;

namespace Harborbite.Core;

// The records of the older user server. It never answers, so they only hold what the game itself puts in.
public sealed partial class Global
{
    private static readonly PerStart<List<ServerEvent>> serverEvents = new(() => []);

    public static List<ServerEvent> ServerEvents => serverEvents.Value;

    public static EventRankInf MyEventRank => Session.Get<EventRankInf>();
}
