using Harborbite.Analytics;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engagement;
using Harborbite.Gifts;
using Harborbite.Online.Gifts;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.Binary;
using Harborbite.Services.AppServices;
using Harborbite.Services.Engagement;

namespace Harborbite.Tests.Engagement;

public sealed class CampaignTests
{
    private const string Mirror = "https://mirror.example/";

    [Fact]
    public void A_bad_parameter_is_reported_and_the_others_still_arrive()
    {
        using GameDriver game = AtTitle();
        int level = PlayerRuntimeData.GetLevelInfoFromCityLevel(1, 3, 1)!.id;
        // The unusable values come first, so the good ones arrive only if the handler goes on
        // after a fault.
        DDNAManager.DefaultGameParameterHandler(new EventParams
        {
            ["interstitialAds"] = "maybe",
            ["tournamentOfChampionsEvent"] = "{",
            ["welcomeSale"] = "[]",
            ["gifts"] = """{"message":"Hi","rewards":{"100401":5}}""",
            ["lockMission"] = $$"""{"lockMissionUID":{{level}},"endDate":"{{InHours(30)}}"}""",
            ["needDiamondUpgrade"] = true,
        });

        // Two reports carry another name than the parameter sent: tournamentOfChampionsEvent is
        // reported as isQualifiedForTournamentEvent and welcomeSale as welcomeValue.
        Assert.Equal(
            ["interstitialAds", "isQualifiedForTournamentEvent", "welcomeValue"],
            game.Events("log").Select(line => line.GetProperty("logMessage").GetString()!.Split("  is not valid")[0]));
        Assert.Equal("5", PushGiftManager.Instance.PopGiftItem()!.itemDict["100401"]);
        Assert.True(Global.IsNeedDiamondUpgrade);
        // The lock ends in 30 hours, which counts as 2 days because a day that has begun is
        // counted whole.
        Assert.Equal((level, 2), (DDNAManager.GetLockLevelID(out int days), days));
        PlayerRuntimeData.PlayerLevelInfo(3, 2, IsForce: true);
        // After the forced write of level progress there is no lock any more, which is told by -1.
        Assert.Equal(-1, DDNAManager.GetLockLevelID(out _));
    }

    [Fact]
    public void Offers_are_kept_unless_over_and_notices_are_shown_in_turn()
    {
        using GameDriver game = AtTitle();
        Queue<ImageMessage> messages = Session.Find<LocalEngagement>()!.Messages;
        // Offer 1 runs for another hour, offer 2 ended an hour ago and offer 3 has an end that is
        // no date. Only the first is kept, and its tier 3 matches the product name offer_tier3.
        ImageMessage[] sent = [Notice("One"), Offer(1, InHours(1)), Offer(2, InHours(-1)), Offer(3, "soon"), Notice("Two")];
        foreach (ImageMessage message in sent)
            messages.Enqueue(message);
        game.EnterBareCity(new LevelStart(6));
        DataAnalysis.RecordSceneEntered(0);

        var hidden = new Node("Offers") { Active = false };
        Assert.Equal([1], Enumerable.Range(1, 3).Where(title => DDNAManager.GetShowGameObject(title, hidden) is not null));
        Assert.Equal(3, Assert.Single(game.Events("specialOfferTriggered")).GetProperty("specialOfferTier").GetInt32());
        DDNAManager.CheckAndOpenNoticeImgMsg();
        // Arrives when the notices are already being shown and must wait its turn behind the
        // second.
        DDNAManager.DefaultImageMessageHandler(Notice("Three"));
        foreach (string heading in (string[])["One", "Two", "Three"])
        {
            Assert.Contains(heading, game.Texts(Common.NoticeImgMsgCtrlPanel));
            game.TapWhenReady("BG/ImageMessage/Close");
        }
        Assert.False(game.IsShown(Common.NoticeImgMsgCtrlPanel));
    }

    [Fact]
    public void A_queued_gift_is_on_the_disk_without_an_orderly_quit()
    {
        using GameDriver game = AtTitle();
        PushGiftManager.Instance.AddGiftInfo(new PushGiftInfo(RewardGiftType.RGT_DDNAGift, "Ahoy", new() { ["100401"] = "5" }));
        // Reads the file itself and not the manager, since the point is what a crash would leave
        // behind. Using up the gift must reach the disk just as promptly.
        Assert.Equal("Ahoy", BinarySave.Load<DDNAGiftFile>("ddnagift")!.PopGiftItem()!.description);

        PushGiftManager.Instance.ConsumeCurGift();
        Assert.False(BinarySave.Load<DDNAGiftFile>("ddnagift")!.IsHaveGift());
    }

    /// <summary>The player goes on with the other computer's. The gifts' file is an old one, in which they have no ids.</summary>
    [Fact]
    public void Gifts_taken_without_a_connection_are_there_again_for_another_computers_progress()
    {
        ServiceCondition condition = ServiceCondition.Normal;
        // The lambda reads the variable when it runs, so a condition assigned later holds from the
        // next restart on.
        using var game = new GameDriver(new DriverOptions { Prepare = () => ServiceSwitches.SetAll(condition) });
        game.WaitForLogin();
        foreach (RewardGiftType sender in new[] { RewardGiftType.RGT_PushNotificationGift, RewardGiftType.RGT_DDNAGift })
        {
            var gift = new PushGiftInfo(sender, "", new() { ["100401"] = "5" });
            PushGiftManager.Instance.AddGiftInfo(gift);
            // Takes the id away after the gift was added; the save below then writes the file in
            // its old form.
            gift.itemInstanceId = null;
        }
        BinarySave.Save(DDNAGiftFile.Instance, "ddnagift");
        game.PlayElsewhere(copy => copy.PlayerDiamons = 500);

        condition = ServiceCondition.Offline;
        // Offline the two gifts of 5 make 10. With the connection back, the other computer's 500
        // replaces that and the gifts are given once more, which makes 510. The third start must
        // stay at 510, so they are not given again.
        StartAndTakeGifts(10);
        condition = ServiceCondition.Normal;
        StartAndTakeGifts(510);
        StartAndTakeGifts(510);
        Assert.False(BinarySave.Load<DDNAGiftFile>("ddnagift")!.IsHaveGift());

        void StartAndTakeGifts(int diamonds)
        {
            game.Restart();
            game.WaitForTitle();
            game.Seconds(1);
            if (Global.AfterCompareTimeStamp_NeedReplace)
                PlayerRuntimeData.ReplaceServerDataToLocal();
            for (int gift = 0; gift < 2; gift++)
            {
                CompensationGiftPanel.OpenNext(null);
                game.Seconds(1);
                // No panel comes up when no gift is left, as at the third start, so the tap
                // depends on it.
                if (game.IsShown(Common.CompensationGiftPanel))
                    game.TapAndSettle("CompensationGiftPanel/BG/EnterBtn");
            }
            Assert.Equal(diamonds, PlayerRuntimeData.PlayerDiamons());
        }
    }

    [Fact]
    public void A_push_is_a_gift_only_from_our_sender_and_with_known_items()
    {
        using GameDriver game = AtTitle();
        LocalAppServices suite = Session.Find<LocalAppServices>()!;
        (string Sender, string Item, string Count, bool IsGift)[] pushes =
        [
            ("stranger", "100402", "1000", false),
            (suite.SenderId, "campaign", "1", false),
            (suite.SenderId, "999", "1", false),
            (suite.SenderId, "100402", "-5", false),
            (suite.SenderId, "100402", "1000", true),
        ];
        // Each push also carries a good item, so a refusal shows that one bad item spoils the
        // whole push. The valid push comes last because its gift stays in the queue and would make
        // the check true for those after it.
        foreach ((string sender, string item, string count, bool isGift) in pushes)
        {
            suite.Push(new PushMessage(sender, new Dictionary<string, string> { ["100401"] = "50", [item] = count }));
            game.Frames(2);
            Assert.Equal(isGift, PushGiftManager.Instance.IsHaveEffectiveGift());
        }
    }

    [Theory]
    [InlineData("GooglePlay", 0, ServiceCondition.Normal, Mirror)]
    [InlineData("Other", 0, ServiceCondition.Normal, "")]
    [InlineData("GooglePlay", 6, ServiceCondition.Normal, "")]
    [InlineData("GooglePlay", 0, ServiceCondition.Nonsense, "")]
    [InlineData("GooglePlay", 0, ServiceCondition.Failing, "")]
    public void The_channel_is_ours_and_has_come_in_time(string name, double fetchSeconds, ServiceCondition condition, string expected)
    {
        using var game = new GameDriver(new DriverOptions { Begin = FirebaseManager.Initialize, Prepare = Configure });
        Assert.Equal("", FirebaseManager.Channel.resourceUrl);
        // Waits longer than the slowest fetch of 6 seconds, so that its answer has come and is
        // seen to be ignored, not merely missing.
        game.Seconds(8);
        Assert.Equal(expected, FirebaseManager.Channel.resourceUrl);

        // Sets the values and the delay in the Prepare step, as they must be in place when the
        // fetch begins.
        void Configure()
        {
            LocalAppServices suite = Session.Find<LocalAppServices>()!;
            suite.RemoteValues[FirebaseManager.ChannelsKey] =
                $$"""[{"channelName":"{{name}}","resourceUrl":"{{Mirror}}","minVersion":""}]""";
            suite.FetchSeconds = fetchSeconds;
            ServiceSwitches.Set(OutsideService.AppServices, condition);
        }
    }

    private static GameDriver AtTitle()
    {
        var game = new GameDriver();
        game.WaitForTitle();
        return game;
    }

    /// <summary>
    /// Counts from the server's time, and a negative number gives a moment that has passed.
    /// </summary>
    private static string InHours(int hours) => $"{Global.GetServerTimeUtc().AddHours(hours):u}";

    private static ImageMessage Notice(string heading) => new(heading, "", "", new EventParams());

    /// <summary>
    /// With three dollar signs only triple braces insert a value, so the braces of the JSON can
    /// stand as they are.
    /// </summary>
    private static ImageMessage Offer(int title, string endDate) => new("Offer", "", "", new EventParams
    {
        ["specialOffer"] = $$$"""
            {"title":{{{title}}},"missionUID":1,"durationInSeconds":"60","startDate":"","endDate":"{{{endDate}}}",
             "products":[{"name":"offer_tier3","discount":50,"rewards":{"100401":5} }]}
            """,
    });
}
