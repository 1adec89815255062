/*
 * Takes one golden hat contest from the invitation through a level, the ranking and the offline
 * view to the result. Configure starts the clock on a fixed Friday, and ComeBack later moves it on
 * to the middle, the end and the day after. Standing in the ranking comes from reported wins and
 * is read back from the Hat singleton. TakePlaces then rearranges that ranking to show the result
 * panel for other places.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.TmNetwork;
using Harborbite.Events.Contests;
using Harborbite.Events.GoldenHat;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Jackpot;
using Harborbite.Save;
using static Harborbite.Playtest.Maps.ContestWays;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A golden hat from its invitation to its reward.</summary>
public sealed class GoldenHatStop : IGalleryStop
{
    private const string Entry = "GoldenHatBtn";
    private const int Keys = 44;

    private static readonly DateTime friday = new(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc);

    public string Name => "golden-hat";

    private static GoldenHatActivity Hat => GoldenHatActivity.Instance;

    public DriverOptions Configure(DriverOptions usual) => usual with { StartUtc = friday };

    public void Visit(GameDriver game, Album album)
    {
        game.EnterContest(Hat, Keys);
        album.Take("map");
        game.TapAndSettle(Entry);
        album.Take("invitation");
        PlayerRuntimeData.PlayerLocalName("Ada");
        game.TapAndSettle($"{Common.GoldenHatIntroducePanel}/BG/ContinueBtn");
        album.TakeAfter(2, "joined");
        game.TapAndSettle("HelpBtn");
        album.Take("rules");
        game.Tap("HelpPanel");
        game.TapAndSettle($"{Common.ScoreRankDialog}/BG/CloseBtn");

        // These events and a counted jackpot win are set up before the level, so that there is
        // more to lose when it is left.
        Announcing.Resume("season");
        Announcing.Begin("jackpot");
        JackpotLuckyWheelManager.Instance.RestaurantGameDoneProcess(isWin: true);
        game.EnterLevel(new LevelStart(12) { Boosters = [EProp.EP_PropSpeed] });
        game.WaitUntil(() => game.Level.IsPaused);
        album.TakeAfter(1, "level");
        // Set before the way out is tapped, because the picture that follows shows what is at
        // stake.
        PlayerRuntimeData.IsHeartOnUse = true;
        game.TapWhenReady("PauseBtn");
        game.TapWhenReady("PauseReturnMainBtn");
        album.TakeAfter(0.6, "all-at-stake");
        new EventLevel(LevelType.LT_Tournament).Win(game, Common.GoldenHatGetScoreAnimPanel);
        album.TakeAfter(0.75, "hat-comes");
        album.TakeAfter(2, "score");
        new EventLevel(LevelType.LT_Tournament).Lose(game);
        game.TapAndSettle("WaitFinishPanel/BG/CloseBtn");
        album.Take("giving-up");

        game.ComeBack(Keys, TimeSpan.FromDays(2));
        game.WaitForQuietMap();
        // The rank is kept before sixteen wins, for levels 20 to 35, and put back afterwards as
        // the last one seen. If the wins lead from place 30 to 12, the panel then has a climb from
        // 30 to show.
        int seen = Hat.SelfRank;
        for (int level = 20; level < 36; level++)
            ReportWin(level);
        Hat.LastSelfRank = seen;
        game.TapAndSettle(Entry);
        // Taken without a wait, since the climb is already running. The next picture, four seconds
        // on, shows it finished.
        album.TakeAfter(0, "climbing");
        album.TakeAfter(4, "ranking");
        game.Tap($"Viewport/Content/{Hat.SelfRank - 1}/Prize");
        album.TakeAfter(0.5, "prize");
        game.Tap("Preview/Catcher");
        game.TapAndSettle($"{Common.ScoreRankDialog}/BG/CloseBtn");

        // Set before the entry is tapped, so that the tap meets a lost connection.
        CheckNetwork.IsOffline = true;
        game.TapAndSettle(Entry);
        album.TakeAfter(1, "offline");

        // Returns a minute after the contest's end, when the result is still awaited. The return a
        // day later brings it.
        game.ComeBack(Keys, TimeSpan.FromSeconds(Hat.GetEndtimeRemainTime() + 60));
        game.WaitForQuietMap();
        album.TakeAfter(1.5, "result-soon");
        game.ComeBack(Keys, TimeSpan.FromDays(1));
        album.TakeAfter(7, "place");
        TakePlaces(game, album);
        game.Tap("EventGetRewardPanel");
        album.TakeAfter(2.5, "gift");
    }

    /// <summary>The result with each trophy, for the player in other places.</summary>
    private static void TakePlaces(GameDriver game, Album album)
    {
        var ranking = (List<UserEventsGroup>)Hat.TempUserGroupList;
        int own = Hat.SelfRank;
        // The player's own place comes last, which puts the list back in its first order before
        // the gift is taken.
        foreach (int place in new[] { 1, 2, 3, 4, own })
        {
            // SelfRank counts from 1 and is read anew each time, so it must follow the moves. From
            // place 7 the entry is taken at index 6 and put at 0, and the next round has to find
            // it at 0.
            UserEventsGroup player = ranking[Hat.SelfRank - 1];
            ranking.Remove(player);
            ranking.Insert(place - 1, player);
            game.Find<EventGetRewardPanel>("EventGetRewardPanel").FillInfo(Hat);
            album.TakeAfter(1.5, $"place-{(place == own ? "own" : place)}");
        }
    }
}
