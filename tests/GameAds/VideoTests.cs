/*
 * Plays rewarded videos and interstitials in a driven game and checks what they pay, how long they
 * are offered and that the sound comes back afterwards. Most tests enter a bare city, tap the same
 * buttons a player would, and let the driver watch or skip the video. The results are then read
 * from the purse, the save data, the scene state and the recorded adShow events. The draw of
 * rewards is checked directly against AdvertisingData, without entering a city.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engagement;
using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Services.Engagement;
using Harborbite.Shop;
using Harborbite.Tests.City.Panels;

namespace Harborbite.Tests.GameAds;

public sealed class VideoTests : CityPanelTest
{
    private const string WatchForDiamonds = "AdsDialog/BG/EnterBtn";

    [Fact]
    public void Diamonds_are_paid_only_for_a_whole_video_and_one_more_ends_after_five()
    {
        EnterCity();
        Open(Common.AdsDialog);
        Game.Tap(WatchForDiamonds);
        // The video has to be running before it is left with the back key: the paused sound proves
        // that it started, the resumed sound that leaving cleans up even though nothing is paid.
        Game.Seconds(1);
        Assert.True(VoiceManager.CheckSoundPause());
        Game.Press(Key.Back);
        Game.Seconds(1);
        Assert.Equal(0, Purse.Diamonds);
        Assert.False(VoiceManager.CheckSoundPause());

        Game.Tap(WatchForDiamonds);
        Game.WatchVideo();
        Game.Seconds(0.1);
        Assert.Equal(5, Purse.Diamonds);
        Assert.False(Game.CanTap(WatchForDiamonds));
        // Each further video adds one diamond to the first five, so five rounds end at 10. After
        // the fifth the button must be gone, not just disabled.
        for (int more = 0; more < 5; more++)
        {
            Game.TapWhenReady("WatchMore");
            Game.WatchVideo();
        }
        Game.Seconds(2);
        Assert.Equal(10, Purse.Diamonds);
        Assert.False(Game.IsShown("WatchMore"));
        Game.Tap(Common.WatchAdsRewardsPanel);
        Game.WaitUntilGone(Common.WatchAdsRewardsPanel);
        // A showing counts even if it was broken off: one abandoned, one watched whole and five
        // more make 7.
        Assert.Equal(7, Game.Events("adShow").Count);
    }

    /// <summary>
    /// Five rewards are paid in both cases. Diamonds in fourth place leave only the three pictures
    /// before them, while candy there keeps all five, including the gold in fifth place. So it is
    /// the currency's position that cuts the row short, not currency as such.
    /// </summary>
    [Theory]
    [InlineData(EProp.EP_PropDiamonds, 3)]
    [InlineData(EProp.EP_PropCandy, 5)]
    public void Currency_in_the_fourth_place_ends_the_pictures_of_what_a_video_paid(EProp fourth, int pictures)
    {
        EnterCity();
        Wallet.Pay(
            [new((int)EProp.EP_PropSnack, 1), new((int)EProp.EP_PropSpeed, 1), new((int)EProp.EP_PropNoBurn, 1), new((int)fourth, 1),
                new(Reward.Gold, 5)],
            new WatchAdsRewardsPanel.Show());
        Assert.Equal(pictures, Game.Find("RewardItems").Children.Count);
    }

    [Fact]
    public void A_whole_video_brings_one_heart_an_hour()
    {
        EnterCity();
        PlayerRuntimeData.PlayerEnergy(-4);
        Open(Common.EnergyBuyPanel);
        // The skipped video comes first and must leave the single heart and the button as they
        // were. Only the whole one raises the count to 2 and takes the button away.
        foreach (bool skips in new[] { true, false })
        {
            Game.TapWhenReady("VideoBtn");
            Game.WatchVideo(skip: skips);
            Game.Seconds(2);
            Assert.Equal(skips ? 1 : 2, PlayerRuntimeData.PlayerEnergy());
            Assert.Equal(skips, Game.IsShown("VideoBtn"));
        }
        // Puts the saved time an hour into the past instead of waiting. The panel stays open, so
        // the button has to come back without being reopened.
        PlayerRuntimeData.SetDoubEnergyBuyPlayAdsTickes(Global.GetLocalTime().AddHours(-1).Ticks);
        Game.WaitFor("VideoBtn");
    }

    [Fact]
    public void Free_gold_is_offered_in_front_of_the_shop()
    {
        EnterCity();
        Open(Common.ShopPanel);
        Game.TapAndSettle("AddGoldsBtn");
        Assert.True(Game.CanTap("WatchAdBtn"));
    }

    [Fact]
    public void Free_gold_pays_even_when_skipped_until_the_days_limit_and_then_the_pool_is_used_up()
    {
        EnterCity();
        for (int video = 1; video <= 3; video++)
        {
            Game.TapWhenReady("AddGoldsBtn");
            Game.TapWhenReady("WatchAdBtn");
            // The second of the three videos is skipped, yet the balance still climbs 100, 200,
            // 300.
            Game.WatchVideo(skip: video == 2);
            Assert.Equal(100 * video, Purse.Gold);
            // The rewards panel needs time to appear and must be closed, or it would be in the way
            // of the next round's buttons.
            Game.Seconds(2);
            Game.TapAndSettle(Common.RewardsPanel);
        }
        Open(Common.FreeCoinsDialog);
        Assert.False(Game.CanTap("WatchAdBtn"));
        // The offer after a failed level is still there, so the free gold has not exhausted
        // everything. The upgrade offer below is refused, and a restart one minute later does not
        // lift that; a day spent minimised does.
        Assert.True(IsOffered(EAdsRewardType.EART_Failed));

        Assert.False(IsOfferedAfter(TimeSpan.FromMinutes(1)));
        Game.Minimise(TimeSpan.FromDays(1));
        Assert.True(IsOffered(EAdsRewardType.EART_Upgrade));
        // Three rewards use up the upgrade offer for the day, this time without playing videos. It
        // returns after a restart one day later.
        for (int video = 1; video <= 3; video++)
            AdvertisingData.GetReward(EAdsRewardType.EART_Upgrade, 1, 0);
        Assert.False(IsOffered(EAdsRewardType.EART_Upgrade));
        Assert.True(IsOfferedAfter(TimeSpan.FromDays(1)));
        // In contrast to the daily limit, what this reward of 2700 uses up does not return the
        // next day. It is saved explicitly because the check restarts the game at once.
        AdvertisingData.GetReward(EAdsRewardType.EART_Failed, 1, 2700);
        PlayerRuntimeData.Save();
        Assert.False(IsOfferedAfter(TimeSpan.FromDays(1)));

        static bool IsOffered(EAdsRewardType type) => AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(1, type);

        // Restarts with the given time gone by, then lets the title and two frames pass so that
        // the answer comes from the newly loaded state.
        bool IsOfferedAfter(TimeSpan away)
        {
            Game.Restart(away);
            Game.WaitForTitle();
            Game.Frames(2);
            return IsOffered(EAdsRewardType.EART_Upgrade);
        }
    }

    /// <summary>
    /// Each row gives the kind of offer, the index drawn from, the item, its share in percent and
    /// the smallest and largest count. The first row expects gold in about 70 of 100 draws, 40 to
    /// 80 at a time.
    /// </summary>
    [Theory]
    [InlineData(EAdsRewardType.EART_Failed, 0, EProp.EP_PropGolds, 70, 40, 80)]
    [InlineData(EAdsRewardType.EART_Bubble, 1, EProp.EP_PropDiamonds, 100, 1, 3)]
    [InlineData(EAdsRewardType.EART_Bubble, 2, EProp.EP_PropSnack, 50, 1, 3)]
    public void Rewards_are_drawn_as_the_table_says(EAdsRewardType type, int index, EProp item, int percent, int least, int most)
    {
        // Single makes the test fail if a draw yields no reward or more than one. Only the counts
        // of the expected item are kept, so their number gives its share.
        int[] counts =
        [
            .. Enumerable.Range(0, 2000).Select(_ => AdvertisingData.GetADSReward(1, type, index).Single())
                .Where(reward => reward.Item == (int)item).Select(reward => reward.Count),
        ];
        // Dividing by 20 turns hits out of 2000 draws into percent: 1400 hits give 70. Four points
        // either way allow for chance, but the smallest and largest count must both turn up
        // exactly.
        Assert.InRange(counts.Length / 20, percent - 4, percent + 4);
        Assert.Equal((least, most), (counts.Min(), counts.Max()));
    }

    [Theory]
    [InlineData(ServiceCondition.Offline, 0)]
    [InlineData(ServiceCondition.Failing, 0)]
    [InlineData(ServiceCondition.Nonsense, 0)]
    [InlineData(ServiceCondition.Slow, 1)]
    public void Every_video_ends_in_one_outcome_whatever_the_service_does(ServiceCondition condition, int expectedCompleted)
    {
        EnterCity();
        ServiceSwitches.Set(OutsideService.Ads, condition);
        // Both handlers count their calls, so a missing outcome fails as surely as a double one:
        // the two expected numbers always add up to one.
        int completed = 0;
        int skipped = 0;
        AdsManager.SetRewardAdsHandlers(() => completed++, () => skipped++);
        AdsManager.ShowRewardedAd(AdPlacement.RewardedVideoCityMap);
        // Gives a slow service time to deliver. Only if a video really came is there a collect
        // button, and then it has to be watched to reach its outcome.
        Game.Seconds(16);
        if (Game.IsShown(GameDriver.CollectButton))
            Game.WatchVideo();

        Assert.Equal(expectedCompleted, completed);
        Assert.Equal(1 - expectedCompleted, skipped);
        Assert.False(VoiceManager.CheckSoundPause());
    }

    [Fact]
    public void A_video_lets_a_lost_level_go_on_and_doubles_its_win()
    {
        // A goal of 500 gold with a timer of 5 makes the level fail by itself, as nobody serves,
        // and so brings up the offer to go on.
        Game.EnterLevel(
            new LevelStart(16)
            {
                Change = level =>
                {
                    level.goals = new Goals { gold = 500 };
                    level.limits = new Limits { timer = 5 };
                },
            });
        Game.TapWhenReady("WaitFinishPanel/BG/RescuedBtns/WatchAdBtn");
        Game.WatchVideo();
        Game.WaitUntil(() => GameInstance.IsRunning);

        // Fixes the earnings at 640 after the rescue, so that the doubling has a known size. The
        // purse is read once the win is shown but before the video, which must then add the same
        // 640 again.
        Purse = (0, 0);
        PlayerLevelData.CurEarnGolds = 640;
        Game.TapWhenReady("Buttons/Video", timeout: 60);
        int won = Purse.Gold;
        Game.WatchVideo();
        Assert.Equal(won + 640, Purse.Gold);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_permission_shows_one_interstitial_and_the_next_scene_waits_for_it(bool boughtNoAds)
    {
        if (boughtNoAds)
            PlayerRuntimeData.SetSpecialDoneFlag(SthSpecialDoneFlag.SSDF_NoAds);
        Dictionary<string, Func<object?>> parameters = Session.Find<LocalEngagement>()!.Parameters;
        // The parameter answers true only during this one call and is then removed, so exactly one
        // permission is handed out.
        parameters[DDNAManager.interstitialAds] = () => true;
        DataAnalysis.RecordSceneEntered(0);
        parameters.Remove(DDNAManager.interstitialAds);

        Global.JumpToLastSelectCity();
        Game.Seconds(6);
        // Six seconds on, the jump is still held up by the interstitial until it is dismissed.
        // With the no-ads flag set there is nothing to wait for and the jump is over.
        Assert.Equal(!boughtNoAds, Global.IsJumpingScene);
        if (!boughtNoAds)
            Game.Tap("AdScreen/ContinueBtn");
        Game.WaitUntil(() => !Global.IsJumpingScene);
        Game.Seconds(1);
        Assert.False(VoiceManager.CheckSoundPause());

        // A second change of scene without a new permission must go through without another
        // interstitial, so the count stays at one, or at zero for the buyer.
        Assert.True(Global.RefreshScene());
        Game.WaitUntil(() => !Global.IsJumpingScene);
        Assert.Equal(boughtNoAds ? 0 : 1, Game.Events("adShow").Count);
    }

    /// <summary>
    /// Empties the purse only after the city is entered, so that later amounts are exactly what a
    /// test paid.
    /// </summary>
    private void EnterCity()
    {
        Game.EnterBareCity(new LevelStart(6));
        Purse = (0, 0);
    }
}
