/*
 * Checks what the analytics calls leave behind, by driving a whole game and reading the events
 * back for each sink. The tests call DataAnalysis directly or play a level, then compare names,
 * order and raw JSON values. Those about storage look at the event files in the services folder,
 * or block them while the game is closed. xUnit builds the class anew for each test case, so each
 * has a driver of its own, which the constructor brings to the title and Dispose ends.
 */
using System.Text.Json;
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Level;
using Harborbite.Online;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Services;
using Harborbite.Services.Analytics;

namespace Harborbite.Tests.Analytics;

public sealed class RecorderTests : IDisposable
{
    private readonly GameDriver game = new();

    public RecorderTests() => game.WaitForTitle();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The level is lost on time with 400 gold and 30 tips, so 430 of the 500 wanted are reached.
    /// </summary>
    [Fact]
    public void A_lost_level_is_told_to_each_sink_in_its_own_form()
    {
        game.EnterLevel(
            new LevelStart(5)
            {
                Change = level =>
                {
                    level.goals = new Goals { gold = 500 };
                    level.limits = new Limits { timer = 5 };
                },
            });
        // Set after the level has begun: the start event says "None", while the failure lists both
        // boosts.
        DataAnalysis.SetUsePropsBeforGame([100101, 100202]);
        PlayerLevelData.CurEarnGolds = 400;
        PlayerLevelData.CurTip = 30;
        game.TapWhenReady("WaitFinishPanel/BG/CloseBtn");
        game.WaitFor(Common.GameFailPanel);

        Assert.Equal("None", Assert.Single(game.Events("missionStarted")).GetProperty("missionBoosts").GetString());
        JsonElement failed = Assert.Single(game.Events("missionFailed"));
        // Joined into one string, so a parameter that is added, renamed or moved fails the test as
        // well as one that is missing.
        Assert.Equal(
            "clientVersion cityID missionID missionUID missionName isReplayMission missionGoalType missionGoal missionGoalReached "
            + "missionBoosts regionMachineLevels regionFoodLevels missionFailReason missionDishCoins missionComboCoins missionTipsCoins "
            + "missionTotalCoins isGrindMission difficultyPoint dataVersion userDiamond userHeart userCoin userTicket missionEvent",
            string.Join(' ', failed.EnumerateObject().Select(member => member.Name)));
        Assert.Equal(
            ["\"MISSION_MONEY\"", "500", "430", "\"100101,100202\"", "\"ECR_TimeOverFail\"", "false"],
            Raw(failed, "missionGoalType", "missionGoal", "missionGoalReached", "missionBoosts", "missionFailReason", "isReplayMission"));
        // At least two levels of one digit each: "1,2,3" passes, while "1" and "10,2" do not.
        Assert.Matches(@"^\d(,\d)+$", failed.GetProperty("regionMachineLevels").GetString());
        // This sink gets text where the first one gets a number and a boolean, which only the raw
        // JSON shows.
        Assert.Equal(["\"500\"", "\"False\""],
            Raw(game.Events("missionFailed", AnalyticsSink.AppsFlyer).Single(), "missionGoal", "isReplayMission"));
        Assert.Equal(Raw(failed, "missionUID"), Raw(game.Events("mission_failed", AnalyticsSink.Kit).Single(), "mission_id"));
        Assert.Equal(
            ["\"Start\"", "\"Fail\""], game.Events("progression", AnalyticsSink.GameAnalytics).SelectMany(line => Raw(line, "status")));
        Assert.Single(game.Events("missionFailTriggered"));
    }

    /// <summary>
    /// The same three calls are repeated in three starts, and the counts include events of earlier
    /// starts.
    /// </summary>
    [Fact]
    public void Milestones_come_once_across_restarts()
    {
        for (int start = 0; start < 3; start++)
        {
            DataAnalysis.RecordBoostUsed(100103, BoostUsedLocation.LEVEL_HUD);
            DataAnalysis.RecordAdShow(AdPlacement.InterstitialMissionCompleted, AdType.INTERSTITIAL);
            DataAnalysis.RecordAdShow(AdPlacement.RewardedVideoGameFail, AdType.REWARDED_VIDEO);
            Assert.Single(game.Events("af_lollipop_used_first", AnalyticsSink.AppsFlyer));
            // Expects 0, 1 and 1 in the three passes. The first has shown an interstitial and one
            // rewarded video, so the interstitial must not count as a second video.
            Assert.Equal(Math.Min(start, 1), game.Events("af_rewarded_video_watched_twice", AnalyticsSink.AppsFlyer).Count);
            game.Restart();
            game.WaitForTitle();
        }
    }

    /// <summary>
    /// Dollars are reported in cents, 4.99 as 499, but yen have no smaller unit, so 600 stays 600.
    /// Attributes cannot hold decimals, so the prices are written as other numbers and converted.
    /// </summary>
    [Theory]
    [InlineData("USD", 4.99, 499)]
    [InlineData("JPY", 600, 600)]
    public void A_purchase_reports_its_source_and_price_but_no_proof(string currency, decimal price, int minorUnits)
    {
        game.WaitForLogin();
        DataAnalysis.RecordShopEntered(EShopEnterSource.MENU_UPGRADE, null);
        DataAnalysis.RecordTransaction("pack", "Pack", price, "store", "secret-receipt", "secret-signature", null, currency);

        JsonElement purchase = Assert.Single(game.Events("transaction"));
        Assert.Equal(["\"GAME_STORE\"", "\"MENU_UPGRADE\""], Raw(purchase, "shopName", "shopEntrySource"));
        Assert.Equal([$"{minorUnits}"], Raw(purchase.GetProperty("productsSpent").GetProperty("realCurrency"), "realCurrencyAmount"));
        // Searches the whole text, so a proof would be found in any field of any event. "secret"
        // covers both the receipt and the signature.
        string file = File.ReadAllText(ServiceFolder.PathOf(EventLog.FileName));
        Assert.DoesNotContain("secret", file);
        Assert.DoesNotContain(Global.FBPFmanager.GetPlayFabSessionTicket()!, file);
    }

    /// <summary>
    /// The long filler makes 3500 events outgrow the limit. Exactly two files may remain, neither
    /// empty nor above MaxFileBytes, and the last event must still be number 3500.
    /// </summary>
    [Fact]
    public void The_files_stay_bounded_and_keep_the_newest_events()
    {
        const int Count = 3500;
        string filler = new('x', 1000);
        for (int i = 1; i <= Count; i++)
            DataAnalysis.RecordSlotPlayed(filler, i, "", 0);

        Assert.Equal(Count, game.Events("slotPlayed")[^1].GetProperty("slotCostAmount").GetInt32());
        FileInfo[] files = new DirectoryInfo(ServiceFolder.PathOf("")).GetFiles("events*");
        Assert.Equal(2, files.Length);
        Assert.All(files, file => Assert.InRange(file.Length, 1, EventLog.MaxFileBytes));
    }

    [Fact]
    public void A_file_that_cannot_be_written_costs_one_warning()
    {
        string path = ServiceFolder.PathOf(EventLog.FileName);
        // A directory under the file's name makes writing fail. The file has to go first, since
        // both cannot bear the same name.
        game.Restart(whileClosed: () =>
        {
            File.Delete(path);
            Directory.CreateDirectory(path);
        });
        game.WaitForTitle();
        DataAnalysis.StartCartoonStarted();
        ((EventLog)Session.Find<IAnalyticsSinks>()!).Flush();
        game.Frames(2);

        // Looks only at warnings with this beginning, so others do not disturb the count.
        Assert.Single(game.Warnings, warning => warning.StartsWith("Analytics events"));
    }

    /// <summary>
    /// Raw text keeps the quotes, so the number 500 and the string "500" differ. A missing key
    /// throws and so fails the test.
    /// </summary>
    private static string[] Raw(JsonElement parameters, params string[] keys) =>
        [.. keys.Select(key => parameters.GetProperty(key).GetRawText())];
}
