/*
 * Two stops that follow the offers of videos, one in the city and one in a level, each through the
 * offer, the clip and the payment. Both start from a LevelStart and take their pictures through
 * the inherited TakeAfter. The order matters, since a clip can only be collected once it has been
 * begun from its offer, and the payment of one step changes what the next can show.
 */
using Harborbite.Analytics;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engagement;
using Harborbite.Level;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The videos that a city offers, the three clips, and a notice of the engagement service.</summary>
public sealed class CityAdsStop : LevelStop
{
    public override string Name => "ads-city";

    protected override void Play(GameDriver game, Album album)
    {
        PlayerRuntimeData.PlayerGolds(0, IsInc: false);
        game.EnterBareCity(new LevelStart(6));
        game.TapWhenReady("AddGoldsBtn");
        TakeAfter(game, album, 1.5, "free-gold");
        game.Tap("WatchAdBtn");
        TakeAfter(game, album, 0.8, "clip-begins");
        TakeAfter(game, album, 1.8, "clip-cupcakes");
        game.TapWhenReady(GameDriver.CollectButton);
        TakeAfter(game, album, 2, "gold-paid");
        game.TapAndSettle(Common.RewardsPanel);

        UIManager.OpenPanel(Common.AdsDialog);
        TakeAfter(game, album, 1.5, "free-diamonds");
        game.Tap("AdsDialog/BG/EnterBtn");
        TakeAfter(game, album, 4, "clip-steaks");
        game.Tap(GameDriver.CollectButton);
        TakeAfter(game, album, 2, "diamonds-paid");
        game.Tap("WatchMore");
        // The two delays add up: this picture comes half a second after the tap, the clip's about
        // five seconds after it.
        TakeAfter(game, album, 0.5, "diamonds-flying");
        TakeAfter(game, album, 4.5, "clip-seafood");
        game.Tap(GameDriver.CollectButton);
        game.Seconds(2);
        game.TapAndSettle(Common.WatchAdsRewardsPanel);
        game.TapWhenReady($"{Common.NotificationsSetPanel}/BG/CanleBtn");
        game.WaitUntilGone(Common.NotificationsSetPanel);

        DDNAManager.DefaultImageMessageHandler(
            new ImageMessage("Ahoy!", "A new restaurant has opened by the pier.", "map/city1-seafood", new EventParams()));
        DDNAManager.CheckAndOpenNoticeImgMsg();
        // The notice's words are written here in English and do not change with the language. The
        // flag covers this one picture and must be lowered again, or later ones would count as
        // English too.
        album.IsInEnglish = true;
        TakeAfter(game, album, 1.5, "notice");
        album.IsInEnglish = false;
        game.TapAndSettle("ImageMessage/Close");

        game.EnterBareCity(new LevelStart(6));
        // The first clip paid gold, so the purse is emptied again; otherwise the upgrade might be
        // affordable and "gold-short" would not appear.
        PlayerRuntimeData.PlayerGolds(0, IsInc: false);
        UIManager.CheckOpenLevelPanel(6);
        // Each button is on what the one before it opens, so the order cannot change.
        foreach (string button in (string[])["Btns/Normal/UpgradeBtn", "IngredientToggle", "Ingredient_3/UpgradableObject",
            "GoldUpgradeBtn"])
        {
            game.Seconds(1.5);
            game.TapWhenReady(button);
        }
        TakeAfter(game, album, 1.5, "gold-short");
    }
}

/// <summary>The videos that a level offers: to go on, as a consolation, and to double a win.</summary>
public sealed class LevelAdsStop : LevelStop
{
    public override string Name => "ads-level";

    protected override void Play(GameDriver game, Album album)
    {
        var start =
            new LevelStart(16)
            {
                Change = level =>
                {
                    // Both halves use this start, and the gold set after entering decides the
                    // ending: 450 misses the goal of 500, while 640 passes it. The timer of 10
                    // keeps the wait short.
                    level.goals = new Goals { gold = 500 };
                    level.limits = new Limits { timer = 10 };
                },
            };
        game.EnterLevel(start);
        PlayerLevelData.CurEarnGolds = 450;
        game.WaitFor(Common.WaitFinishPanel);
        TakeAfter(game, album, 1.5, "continue");
        // Turning down the offer to go on leads to the failure panel with its consolation.
        game.TapWhenReady("WaitFinishPanel/BG/CloseBtn");
        game.WaitFor(Common.GameFailPanel);
        TakeAfter(game, album, 2.5, "consolation");
        game.Tap("adBtn");
        game.TapWhenReady(GameDriver.CollectButton);
        TakeAfter(game, album, 2, "consolation-paid");

        game.EnterLevel(start);
        PlayerLevelData.CurEarnGolds = 640;
        game.WaitFor(Common.GameWinPanel, timeout: 60);
        TakeAfter(game, album, 6, "double");
        game.Tap("Buttons/Video");
        game.TapWhenReady(GameDriver.CollectButton);
        TakeAfter(game, album, 2, "doubled");
    }
}
