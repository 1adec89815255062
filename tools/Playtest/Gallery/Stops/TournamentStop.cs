/*
 * Follows one tournament from a Monday: a look at it with too few keys, joining after a restart,
 * climbing two days later, and the reward after three more. Each part comes back to a quiet map
 * and opens the event's panel from there. Wins are reported directly instead of being played.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Tournament;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A tournament from its invitation to its reward.</summary>
public sealed class TournamentStop : IGalleryStop
{
    private const string Entry = "StageClearEventBtn";
    /// <summary>
    /// Fewer than the keys used for joining, so the button leads to the picture "not-yet".
    /// </summary>
    private const int KeysOfSpectator = 112;
    private const int Keys = 120;

    private static readonly DateTime monday = new(2027, 3, 1, 9, 0, 0, DateTimeKind.Utc);

    public string Name => "tournament";

    private static TournamentActivity Tournament => TournamentActivity.Instance;

    public DriverOptions Configure(DriverOptions usual) => usual with { StartUtc = monday };

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterNewestCity(KeysOfSpectator);
        game.WaitForQuietMap();
        Announcing.Resume("tournament");
        game.Seconds(1.5);
        game.TapAndSettle(Entry);
        album.Take("not-yet");
        game.TapAndSettle($"{Common.StageClearEventFirstPanel}/BG/ContinueBtn");

        game.Restart();
        game.EnterContest(Tournament, Keys);
        game.TapAndSettle(Entry);
        album.Take("invitation");
        PlayerRuntimeData.PlayerLocalName("Ada");
        game.TapAndSettle($"{Common.StageClearEventFirstPanel}/BG/ContinueBtn");
        Announcing.Resume("jackpot");
        album.TakeAfter(2, "joined");
        game.TapAndSettle("HelpBtn");
        album.Take("rules");
        game.Tap("HelpPanel");
        game.TapAndSettle($"{Common.StageClearEventDialog}/BG/ContinueBtn");
        album.Take("level");
        game.TapAndSettle("LevelSelectInfo/LevelSelectExitBtn");
        game.TapAndSettle($"{Common.StageClearEventDialog}/BG/CloseBtn");

        game.ComeBack(Keys, TimeSpan.FromDays(2));
        game.WaitForQuietMap();
        game.Seconds(2);
        // Closed in case it has opened with the map, so that the button opens it afresh after the
        // wins are in.
        UIManager.ClosePanel(Common.StageClearEventDialog);
        game.Seconds(1);
        // The rank before the wins is kept and put back as the last one seen. The panel then has a
        // difference to show, and the pictures catch the climb.
        int seen = Tournament.SelfRank;
        for (int wins = 0; wins < 8; wins++)
            ContestWays.ReportWin(Tournament.GetTopRankActivityLevelInfo()!);
        Tournament.LastSelfRank = seen;
        game.TapAndSettle(Entry);
        album.Take("counting");
        album.TakeAfter(0.8, "climbing");
        album.TakeAfter(4, "ranking");
        game.TapAndSettle($"{Common.StageClearEventDialog}/BG/CloseBtn");
        album.Take("map");

        game.ComeBack(Keys, TimeSpan.FromDays(3));
        game.WaitForQuietMap();
        album.TakeAfter(1.5, "over");
        UIManager.OpenPanel(Common.StageClearEventDialog);
        album.TakeAfter(5, "place");
        game.Tap("EventGetRewardPanel");
        album.TakeAfter(2.5, "gift");
    }
}
