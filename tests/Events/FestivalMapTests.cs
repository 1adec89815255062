/*
 * Walks the festival's level map: which levels open after a win, a loss or a quit, what gift boxes
 * pay, and what happens when the festival ends at an awkward moment. Play opens a level by its
 * button but settles it through LevelAttempt without cooking, so long paths stay short; one test
 * cooks a level for real. Open reads the levels that can be played next. Time is moved by
 * minimising the game, or by announcing a festival that is about to end.
 */
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Engagement;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using static Harborbite.Playtest.Maps.FestivalWays;

namespace Harborbite.Tests.Events;

/// <summary>
/// A path of 26 levels: the main one from 1 to 18, and side branches from the check points 8 (19 to 22) and 13 (23 to 26). Level 6 has a
/// gift box.
/// </summary>
public sealed class FestivalMapTests : IDisposable
{
    private const int GiftLevel = 6;

    private readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_player_walks_both_branches_and_a_loss_leads_back_to_the_check_point()
    {
        game.EnterFestival();
        foreach (int level in Enumerable.Range(1, 10))
            Play(level, LevelEnding.Won);
        // Passing check point 8 has opened the side branch at 19 beside the main path.
        Assert.Equal([11, 19], Open());

        Play(11, LevelEnding.Lost);
        // The wins of 9 and 10 are lost with level 11, back to check point 8. The other branch
        // keeps its place.
        Assert.Equal([9, 19], Open());
        Assert.True(game.IsShown("ActBtn-1-8"));

        foreach (int level in (int[])[19, 20])
            Play(level, LevelEnding.Won);
        // Quitting costs as much as losing: 19 and 20 have to be won again, while the main path
        // stays at 9.
        Play(21, LevelEnding.Quit);
        Assert.Equal([9, 19], Open());
        // No level button was tapped since the quit, so the panel has opened by itself, with level
        // 19 selected.
        game.TapWhenReady("LevelSelectExitBtn");
        Assert.Equal(19, PlayerRuntimeData.PlayerSelectedLevel);
        game.WaitUntilGone(Common.LevelSelectPanel);

        // Each branch is walked only after its check point: 23 to 26 follow 13, and the main path
        // goes on at 14 afterwards.
        foreach (int level in (int[])[19, 20, 21, 22, 9, 10, 11, 12, 13, 23, 24, 25, 26, 14, 15, 16, 17, 18])
            Play(level, LevelEnding.Won);
        Assert.Empty(Open());
        Assert.Equal(26, PlayerRuntimeData.GetActivityMapLevels().Values.Count(status => status == (int)ActivityMapLevelStatus.Passed));
    }

    [Fact]
    public void A_gift_box_pays_once_though_the_game_is_closed_as_its_lid_flies_off()
    {
        game.EnterFestival(Enumerable.Range(1, GiftLevel));
        game.LookAtFestivalLevel(GiftLevel);
        int before = PropManager.GetPropCount(Tokens);
        game.TapWhenReady($"Box_{GiftLevel}/TouchPad");
        game.Frames();
        // The tokens are there one frame after the tap, before the lid has finished, so closing
        // the game now cannot lose them.
        int paid = PropManager.GetPropCount(Tokens) - before;
        Assert.True(paid > 0);

        game.Restart();
        game.WaitForTitle();
        game.ComeToFestival();
        game.LookAtFestivalLevel(GiftLevel);
        Assert.Equal(GiftBoxStatus.Received, game.Find($"Box_{GiftLevel}").Require<ActivityMapGiftBox>().Status);
        // Calls the box directly, past its touch pad, to show that the received status itself
        // prevents a second payment.
        game.Find($"Box_{GiftLevel}").Require<ActivityMapGiftBox>().OnTouch();
        Assert.Equal(before + paid, PropManager.GetPropCount(Tokens));
    }

    [Fact]
    public void A_festival_that_ends_leads_back_to_the_city_with_the_gifts_and_the_next_one_begins_anew()
    {
        game.EnterFestival(Enumerable.Range(1, GiftLevel));

        // A loss closes the level of the gift box again, but not the box.
        PlayerRuntimeData.RoolBackActivityLevel(Map, GiftLevel + 1);
        Assert.NotEqual((int)ActivityMapLevelStatus.Passed, PlayerRuntimeData.GetLevelStatus(GiftLevel));
        int before = PropManager.GetPropCount(Tokens);
        PropManager.AddProp(EProp.EP_PropFestivalTaskScore, 3);
        game.Minimise(TimeSpan.FromDays(Days + 1));
        // The click comes after the festival's end, so it brings up the dialog that leads to the
        // city instead of a level.
        game.Find(LevelBtn.NameOf(Map, GiftLevel + 1)).Require<ActivityLevelBtn>().OnClick();
        game.TapWhenReady($"{Common.GeneralPopUpDialog}/BG/EnterBtn");
        game.TapWhenReady($"{Common.DailyRewardPanel}/BG/ClaimBtn");
        game.WaitFor(Common.RewardsPanel);
        int withGift = PropManager.GetPropCount(Tokens);
        // The box was never touched, yet its gift is paid out on the way back.
        Assert.True(withGift > before);
        Assert.False(FestivalActivityData.Instance.IsMapOpen);

        BeginFestival();
        Assert.True(FestivalActivityData.Instance.IsMapOpen);
        FestivalActivityData.Instance.OpenMap(Map);
        Assert.Equal([1], Open());
        // Tokens outlive the festival; the task score and the opened levels start over.
        Assert.Equal((withGift, 0), (PropManager.GetPropCount(Tokens), PropManager.GetPropCount((int)EProp.EP_PropFestivalTaskScore)));
    }

    [Fact]
    public void A_level_whose_panel_has_outlasted_the_festival_takes_no_heart_and_leads_back()
    {
        game.EnterFestival();
        game.TapWhenReady(LevelBtn.NameOf(Map, 1));
        game.WaitFor(Common.LevelSelectPanel);
        game.Minimise(TimeSpan.FromDays(Days + 1));
        // The panel was opened in time, but the festival is over now, so playing has to be refused
        // before a heart is taken.
        game.TapWhenReady("Btns/Activity/PlayBtn");
        game.TapWhenReady($"{Common.GeneralPopUpDialog}/BG/EnterBtn");
        game.WaitForScene(Common.GetCitySceneName(1));
        Assert.Equal(5, PlayerRuntimeData.PlayerEnergy());
    }

    [Fact]
    public void An_achievement_is_not_announced_in_front_of_a_level_that_is_about_to_open()
    {
        game.EnterFestival(1);
        game.Seconds(2);
        // Puts achievement 1 in line to be announced as soon as the map allows it.
        PlayerRuntimeData.WaitNotifications[1] = (int)EAchievementRuntimeStatus.EARS_Noticing;
        // Twenty clicks at 0.1 seconds keep a level on the point of opening for two seconds, time
        // enough for the dialog to push in if it were let.
        for (int press = 0; press < 20; press++)
        {
            game.Find(LevelBtn.NameOf(Map, 2)).Require<ActivityLevelBtn>().OnClick();
            game.Seconds(0.1);
        }
        Assert.False(game.IsShown(Common.AchievementShowDialog));
        game.Seconds(0.3);
        Assert.True(game.IsShown(Common.LevelSelectPanel));

        game.TapWhenReady("LevelSelectExitBtn");
        // The announcement was only held back: it follows once the panel is closed.
        game.WaitFor(Common.AchievementShowDialog);
    }

    [Fact]
    public void A_level_that_outlasts_the_festival_still_counts_before_the_way_back()
    {
        const int CheckPoint = 4;
        game.EnterFestival();
        game.EnterLevel(new LevelStart(CheckPoint, City: Map) { Change = level => level.goals = new Goals { dishes = 2 } });
        // A start that lies Days back, plus five seconds, makes the festival end five seconds from
        // now. It is announced after the level was entered, so the end falls into the play.
        Announcing.Begin("festival", start: Global.GetServerTimeUtc().AddDays(-Days).AddSeconds(5), days: Days);
        Assert.True(new Cook(game, CookSkill.Good).Play().Won);
        game.WaitFor(Common.GameWinPanel);
        Assert.False(FestivalActivityData.Instance.IsMapOpen);
        Assert.True(PropManager.GetPropCount(Tokens) > 0);

        game.TapWhenReady("tocontinue/Button");
        game.WaitForScene(Common.GetActivityMapName(Map));
        // The map is shown once more and the win is recorded before the dialog sends the player to
        // the city.
        Assert.Equal((int)ActivityMapLevelStatus.Passed, PlayerRuntimeData.GetLevelStatus(CheckPoint));
        game.TapWhenReady($"{Common.GeneralPopUpDialog}/BG/EnterBtn");
        game.WaitForScene(Common.GetCitySceneName(1));
    }

    [Fact]
    public void The_map_tells_which_devices_a_win_has_made_better()
    {
        game.EnterFestival(1);
        game.WinFestivalLevel(1);
        game.WaitFor("BetterKitchen");
        Assert.Equal(["Better equipment!", "Chicken Ovens", "Chicken Platters", "Grenadine Urn"], game.Texts("BetterKitchen"));
        // A loss improves no device, so the message must not come back.
        Play(2, LevelEnding.Lost);
        game.Seconds(2);
        Assert.False(game.IsShown("BetterKitchen"));
    }

    [Fact]
    public void Achievements_are_told_on_this_map_too_and_again_after_it_was_left_in_the_midst_of_one()
    {
        game.EnterFestival();
        foreach (int achievement in PlayerRuntimeData.Runnings.Keys.Take(2))
        {
            PlayerRuntimeData.WaitNotifications[achievement] = (int)EAchievementRuntimeStatus.EARS_Noticing;
            game.WaitFor(Common.AchievementShowDialog);
            // Reloads the scene while the dialog is open. The second round shows that the
            // interrupted one does not block later announcements.
            Global.RefreshScene();
            game.WaitUntilGone(Common.AchievementShowDialog);
            game.WaitUntil(() => Scenes.Kind == SceneKind.FestivalMap);
        }
    }

    /// <summary>
    /// No fields at all, a start that cannot be read, and readable dates that span many years with
    /// an unknown id, where only the id can be the reason to refuse.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("""{"eventId":0,"starTime":"soon","endTime":"2040-02-26"}""")]
    [InlineData("""{"eventId":1,"starTime":"2020-02-12","endTime":"2090-02-26"}""")]
    public void An_announcement_that_makes_no_sense_or_names_an_unknown_festival_starts_none(string json)
    {
        game.WaitForTitle();
        Assert.Equal(-1, FestivalActivityData.Instance.GetFestivalID());
        game.EnterCity();
        game.ExpectFaults(() => DDNAManager.DefaultGameParameterHandler(
            new Dictionary<string, object?> { [FestivalActivityData.foodFestivalEvent] = json }));
        Assert.False(FestivalActivityData.Instance.IsMapOpen);
    }

    private static List<int> Open() => PlayerRuntimeData.GetActPreSelectLevels(Map);

    /// <summary>Opens a level by its button, and comes back from it as if it had been played.</summary>
    private void Play(int level, LevelEnding ending)
    {
        game.LookAtFestivalLevel(level);
        game.TapWhenReady(LevelBtn.NameOf(Map, level));
        game.WaitFor(Common.LevelSelectPanel);
        // The panel has set LevelInfo for the chosen level, so the wait above has to come first.
        LevelAttempt.End(PlayerRuntimeData.LevelInfo!, ending);
        game.ComeToFestival();
    }
}
