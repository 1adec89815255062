/*
 * Drives levels into chosen situations and photographs their display, pause screen, dialogs and
 * result panels. LevelStop waits for the game to be initialized and hands over to Play, where each
 * stop enters levels and calls TakeAfter for its pictures. Goals and limits are replaced through
 * Change on entry, and the earnings are mostly written straight into the static PlayerLevelData
 * afterwards, so that a win or a loss needs no cooking. The steps build on each other: a tap works
 * only on the screen that the step before has left open.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.DynamicBalancing;
using Harborbite.LevelUI.Boosters;
using Harborbite.LevelUI.Hud;
using Harborbite.LevelUI.Loss;
using Harborbite.LevelUI.MaxCombo;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A stop that begins at the title and goes straight into levels.</summary>
public abstract class LevelStop : IGalleryStop
{
    public abstract string Name { get; }

    public void Visit(GameDriver game, Album album)
    {
        game.WaitUntil(() => Core.Global.GameInitialized);
        Play(game, album);
    }

    protected abstract void Play(GameDriver game, Album album);

    /// <summary>
    /// The wait comes before the picture, so the seconds choose which moment of an animation is
    /// seen: the same panel at 0.9 and again 5 seconds later gives two different pictures.
    /// </summary>
    protected static void TakeAfter(GameDriver game, Album album, double seconds, string picture)
    {
        game.Seconds(seconds);
        album.Take(picture);
    }
}

/// <summary>
/// The head-up display in both layouts, the pause screen before and after the goal is reached, and the dialogs about boosters.
/// </summary>
public sealed class LevelHudStop : LevelStop
{
    public override string Name => "level-hud";

    protected override void Play(GameDriver game, Album album)
    {
        Save.PlayerRuntimeData.PlayerDiamons(20);
        game.EnterLevel(new LevelStart(10)
        {
            Boosters = [EProp.EP_PropSpeed, EProp.EP_PropGreenFood],
            Change = level =>
            {
                // Goals and limits are replaced as whole objects, so whatever the table's level
                // had in them is gone and only the values named here count.
                level.goals = new Goals { gold = 500 };
                level.limits = new Limits { timer = 90, noBurn = true, noTrash = true, noAwayVistors = true };
                level.hintTextId = [401001];
            },
        });
        game.Seconds(6);
        game.Tap("TargetLodingBG/TargetBG/TargetImg");
        TakeAfter(game, album, 0.6, "goal");
        game.Tap("PropSweetsBtn/LockImg");
        TakeAfter(game, album, 0.6, "locked-booster");

        PropManager.AddProp((int)EProp.EP_PropSpeed, 2);
        game.Tap("PauseBtn");
        TakeAfter(game, album, 0.5, "pause");
        game.TapWhenReady("PauseReturnMainBtn");
        TakeAfter(game, album, 0.6, "leave");
        // The way back goes in reverse order, first out of the leave dialog and then out of the
        // pause screen, because the booster's button belongs to the running level.
        game.TapWhenReady("EnterReturnMainPanel/BG/ContinueBtn");
        game.TapWhenReady("PauseReturnGameBtn");
        game.TapWhenReady("PropSockBtn");
        TakeAfter(game, album, 0.6, "quick-buy");
        // The open dialog is switched to its result by hand, so no purchase takes place. It has to
        // be open already, which the tap on the booster's button has seen to.
        UIManager.GetPanelByName<PurchaseItemDialog>(Common.PurchaseItemDialog)!.UpdateInfo(PurchaseItemDialog.ResultView);
        TakeAfter(game, album, 0.1, "quick-buy-result");

        TakeShortBoosters(game, album);
        game.EnterLevel(new LevelStart(10) { Change = level => level.goals = new Goals { gold = 500 } });
        // 520 lies above the goal of 500, so the goal counts as reached without a guest being
        // served. The same number is then handed to the goal panel, which is refreshed and
        // animated by explicit calls.
        PlayerLevelData.CurEarnGolds = 520;
        TargetLodingPanel hud = game.Find<TargetLodingPanel>("TargetLodingPanel");
        hud.WillChangeCurrentTarget(520);
        hud.RefreshAnimTarget();
        hud.ChangeTargetWithAnim();
        TakeAfter(game, album, 2, "goal-reached");
        game.TapWhenReady("PauseBtn");
        TakeAfter(game, album, 0.5, "pause-goal-reached");

        game.EnterLevel(new LevelStart(10)
        {
            Boosters = [EProp.EP_PropFreezeCombo],
            Change = level =>
            {
                level.goals = new Goals { time = 60 };
                level.limits = new Limits { noAwayVistors = true };
                level.diff = 1;
            },
        });
        TakeAfter(game, album, 9, "time-goal");
        // The next three lines open static instances without a null check, so the template that
        // holds the effect is instantiated first.
        Assets.Load<Template>(Template.FullPath("LevelUI/MaxCombo"))!.Instantiate();
        MaxComboEffect.maxComboEffect!.Open(1);
        MaxComboBut.maxComboBut!.Open();
        MaxCombo5But.maxComboBut!.Open();
        TakeAfter(game, album, 0.8, "max-combo");
        // The booster is set before the panel opens, so the panel must be obtainable by name while
        // it is still closed.
        UIManager.GetPanelByName<PropInfoPanel>(Common.PropInfoPanel)!.SetPropID((int)EProp.EP_PropCandy, IsLock: false);
        UIManager.OpenPanel(Common.PropInfoPanel);
        TakeAfter(game, album, 0.5, "booster-info");
    }

    /// <summary>
    /// Uses level 61 twice: once with its goal changed to 12 fruits, and once as it is, for the
    /// three boosters that are picked on the pause screen. Two of each are added before the pause,
    /// so that they are in stock when their items are tapped.
    /// </summary>
    private static void TakeShortBoosters(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(61) { Change = level => level.goals = new Goals { fruit = 12, fruitType = 3 } });
        game.TapWhenReady("TargetLodingBG/TargetBG/TargetImg");
        TakeAfter(game, album, 0.5, "fruit-goal");

        game.EnterLevel(new LevelStart(61));
        foreach (EProp booster in new[] { EProp.EP_PropAddMoreTip, EProp.EP_PropAutoServer, EProp.EP_PropOnlyDrink })
            PropManager.AddProp((int)booster, 2);
        game.TapWhenReady("PauseBtn");
        foreach (string item in new[] { "booster100102", "booster100105", "booster100104" })
            game.TapWhenReady(item);
        TakeAfter(game, album, 0.5, "pause-boosters");
        game.TapWhenReady("PauseReturnGameBtn");
        TakeAfter(game, album, 6, "short-boosters");
    }
}

/// <summary>A level lost on time and one lost to an angry customer, from the reason to the fail panel.</summary>
public sealed class LevelLostStop : LevelStop
{
    public override string Name => "level-lost";

    protected override void Play(GameDriver game, Album album)
    {
        // Nobody cooks here, so the guests wait in vain until one leaves, which the limit turns
        // into a loss. There is no timer to end the level, hence the long timeout of 120 seconds.
        game.EnterLevel(new LevelStart(5)
        {
            Change = level =>
            {
                level.goals = new Goals { likes = 5 };
                level.limits = new Limits { visitors = 8, noAwayVistors = true };
            },
        });
        game.WaitFor(Common.GameFailReasonPanel, timeout: 120);
        TakeAfter(game, album, 0.95, "angry-customer");
        // Added between the reason and the offer, so that the offer is shown to a player who
        // already owns the booster.
        PropManager.AddProp((int)EProp.EP_PropAddMoreChance, 2);
        game.WaitFor(Common.WaitFinishPanel);
        TakeAfter(game, album, 1.5, "offer-owned");

        Save.PlayerRuntimeData.PlayerDiamons(20);
        game.EnterLevel(
            new LevelStart(5)
            {
                Change = level =>
                {
                    level.goals = new Goals { gold = 500 };
                    level.limits = new Limits { timer = 20 };
                },
            });
        // Written after entering the level: 410 of 500 gold leaves the goal missed, but with
        // something earned, when the 20 seconds are over.
        PlayerLevelData.CurEarnGolds = 410;
        game.WaitFor(Common.GameFailReasonPanel);
        TakeAfter(game, album, 1.2, "time-over");
        ResetReminder reminder = game.WaitFor(Common.WaitFinishPanel).Child<ResetReminder>("RemindReset");
        TakeAfter(game, album, 1.5, "offer");
        // The values come in numeric order, so Skip(1) leaves out the lowest one. For each of the
        // others the reminder is prepared first, and the tap on the close button then brings it up
        // for a picture named after the type.
        foreach (ResetRemindType type in Enum.GetValues<ResetRemindType>().Skip(1))
        {
            reminder.Prepare(type);
            game.TapWhenReady("WaitFinishPanel/BG/CloseBtn");
            TakeAfter(game, album, 0.7, $"{type}");
        }
        game.TapWhenReady("closebtn");
        game.WaitFor(Common.GameFailPanel);
        TakeAfter(game, album, 2.5, "failed");

        game.EnterLevel(new LevelStart(5)
        {
            Change = level =>
            {
                level.limits = new Limits { timer = 20 };
                level.orders.maxExtraTime = 10;
                // Reports as many losses of this level as FreeLosses says, so that the real loss
                // below comes on top of them.
                for (int i = 0; i < DynamicDifficulty.FreeLosses; i++)
                    DynamicDifficulty.Instance.OnMissionFailedEvent(level);
            },
        });

        // He has served nobody, so nothing is offered.
        game.WaitFor(Common.GameFailPanel, timeout: 60);
        TakeAfter(game, album, 2.5, "failed-again");
    }
}

/// <summary>The win panel of a city's level.</summary>
public sealed class LevelWonStop : LevelStop
{
    public override string Name => "level-won";

    /// <summary>
    /// Wins three levels by letting a 20-second timer run out with the goal already passed. The
    /// counters are written after each EnterLevel and before the wait for the win panel, which then
    /// counts up these very numbers, such as 1320 gold against a goal of 900.
    /// </summary>
    protected override void Play(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(8, SubLevel: 3)
        {
            Change = level =>
            {
                level.goals = new Goals { gold = 900 };
                level.limits = new Limits { timer = 20 };
                level.failureRate = 50;
            },
        });
        PlayerLevelData.CurEarnGolds = 1320;
        PlayerLevelData.CurComboGolds = 180;
        PlayerLevelData.CurTip = 65;
        game.WaitFor(Common.GameWinPanel, timeout: 60);
        TakeAfter(game, album, 0.9, "opening");
        TakeAfter(game, album, 5, "counted");
        game.TapWhenReady("tocontinue/Button");
        TakeAfter(game, album, 1.2, "leaving");

        game.EnterLevel(new LevelStart(20, SubLevel: 2)
        {
            Boosters = [EProp.EP_PropGreenFood],
            Change = level =>
            {
                level.goals = new Goals { gold = 900 };
                level.limits = new Limits { timer = 20 };
            },
        });
        PlayerLevelData.CurEarnGolds = 2400;
        PlayerLevelData.CurComboGolds = 340;
        PlayerLevelData.CurTip = 120;
        game.WaitFor(Common.GameWinPanel, timeout: 60);
        TakeAfter(game, album, 7, "double-gold");

        game.EnterLevel(
            new LevelStart(20)
            {
                Change = level =>
                {
                    level.goals = new Goals { combo = 50 };
                    level.limits = new Limits { timer = 20 };
                },
            });
        // This goal asks for 50 combo, not gold, so the 90 written here has to carry the win
        // alone.
        PlayerLevelData.CurComboGolds = 90;
        game.WaitFor(Common.GameWinPanel, timeout: 60);
        TakeAfter(game, album, 1.9, "combo-goal");
    }
}

/// <summary>Levels of the tournament and of the festival map, won and lost.</summary>
public sealed class EventLevelsStop : LevelStop
{
    public override string Name => "level-events";

    protected override void Play(GameDriver game, Album album)
    {
        (string, EventLevel)[] levels =
        [
            ("tournament", new EventLevel(LevelType.LT_Tournament)),
            ("festival", new EventLevel(LevelType.LT_ActivityMap)),
            ("check-point", new EventLevel(LevelType.LT_ActivityMap, IsCheckPoint: true)),
        ];
        // Each win is left through its continue button before the next level begins, and the name
        // in the tuple keeps the pictures of the two festival levels apart.
        foreach ((string name, EventLevel level) in levels)
        {
            level.Win(game);
            TakeAfter(game, album, 4, $"{name}-won");
            game.TapWhenReady("tocontinue/Button");
            TakeAfter(game, album, 1.3, $"{name}-leaving");
        }

        new EventLevel(LevelType.LT_Tournament).Lose(game);
        TakeAfter(game, album, 1.5, "tournament-offer");
        game.TapWhenReady("WaitFinishPanel/BG/CloseBtn");
        game.WaitFor(Common.GameFailPanel);
        TakeAfter(game, album, 2, "tournament-lost");

        // This level is only entered, neither won nor lost, because the leave dialog is reached
        // from the pause screen of a running level.
        new EventLevel(LevelType.LT_ActivityMap).Enter(game);
        game.TapWhenReady("PauseBtn");
        game.TapWhenReady("PauseReturnMainBtn");
        TakeAfter(game, album, 0.6, "festival-leave");

        new EventLevel(LevelType.LT_ActivityMap).Lose(game);
        game.TapWhenReady("WaitFinishPanel/BG/CloseBtn");
        TakeAfter(game, album, 1, "festival-reminder");
    }
}
