using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Level;
using Harborbite.LevelUI.Boosters;
using Harborbite.LevelUI.Loss;
using Harborbite.LevelUI.MaxCombo;
using Harborbite.LevelUI.Win;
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

    protected static void TakeAfter(GameDriver game, Album album, double seconds, string picture)
    {
        game.Seconds(seconds);
        album.Take(picture);
    }
}

/// <summary>The head-up display in both layouts, the pause screen and the dialogs about boosters.</summary>
public sealed class LevelHudStop : LevelStop
{
    public override string Name => "level-hud";

    protected override void Play(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(10)
        {
            Boosters = [EProp.EP_PropSpeed, EProp.EP_PropGreenFood],
            Change = level =>
            {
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

        PropManager.AddProp((int)EProp.EP_PropSpeed, 2, false);
        Save.PlayerRuntimeData.PlayerDiamons(20);
        game.Tap("PauseBtn");
        TakeAfter(game, album, 0.5, "pause");
        game.TapWhenReady("PauseReturnMainBtn");
        TakeAfter(game, album, 0.6, "leave");
        game.TapWhenReady("EnterReturnMainPanel/BG/ContinueBtn");
        game.TapWhenReady("PauseReturnGameBtn");
        game.TapWhenReady("PropSockBtn");
        TakeAfter(game, album, 0.6, "quick-buy");
        UIManager.GetPanelByName<PurchaseItemDialog>(Common.PurchaseItemDialog)!.UpdateInfo(PurchaseItemDialog.ResultView);
        TakeAfter(game, album, 0.1, "quick-buy-result");

        game.EnterLevel(new LevelStart(10)
        {
            Boosters = [EProp.EP_PropFreezeCombo],
            Change = level => (level.goals, level.limits, level.diff) = (new Goals { time = 60 }, new Limits { noAwayVistors = true }, 1),
        });
        TakeAfter(game, album, 9, "time-goal");
        Assets.Load<Template>(Template.FullPath("LevelUI/MaxCombo"))!.Instantiate();
        MaxComboEffect.maxComboEffect!.Open(1);
        MaxComboBut.maxComboBut!.Open();
        MaxCombo5But.maxComboBut!.Open();
        TakeAfter(game, album, 0.8, "max-combo");
        UIManager.GetPanelByName<PropInfoPanel>(Common.PropInfoPanel)!.SetPropID((int)EProp.EP_PropCandy, IsLock: false);
        UIManager.OpenPanel(Common.PropInfoPanel);
        TakeAfter(game, album, 0.5, "booster-info");
    }
}

/// <summary>A level lost on time and one lost to an angry customer, from the reason to the fail panel.</summary>
public sealed class LevelLostStop : LevelStop
{
    public override string Name => "level-lost";

    protected override void Play(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(5)
        {
            Change = level => (level.goals, level.limits) = (new Goals { likes = 5 }, new Limits { visitors = 8, noAwayVistors = true }),
        });
        game.WaitFor(Common.GameFailReasonPanel, patience: 120);
        TakeAfter(game, album, 0.95, "angry-customer");
        PropManager.AddProp((int)EProp.EP_PropAddMoreChance, 2, false);
        game.WaitFor(Common.WaitFinishPanel);
        TakeAfter(game, album, 1.5, "offer-owned");

        game.EnterLevel(new LevelStart(5) { Change = level => (level.goals, level.limits) = (new Goals { gold = 500 }, new Limits { timer = 20 }) });
        PlayerLevelData.CurEarnGolds = 410;
        Save.PlayerRuntimeData.PlayerDiamons(20);
        game.WaitFor(Common.GameFailReasonPanel);
        TakeAfter(game, album, 1.2, "time-over");
        ResetReminder reminder = game.WaitFor(Common.WaitFinishPanel).Child<ResetReminder>("RemindReset");
        TakeAfter(game, album, 1.5, "offer");
        foreach (ResetRemindType type in Enum.GetValues<ResetRemindType>().Skip(1))
        {
            reminder.Prepare(type);
            game.TapWhenReady("WaitFinishPanel/BG/CloseBtn");
            TakeAfter(game, album, 0.7, $"{type}");
        }
        game.TapWhenReady("closebtn");
        game.WaitFor(Common.GameFailPanel);
        TakeAfter(game, album, 2.5, "failed");
    }
}

/// <summary>The win panel of a city's level and of the tournament.</summary>
public sealed class LevelWonStop : LevelStop
{
    public override string Name => "level-won";

    protected override void Play(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(8, SubLevel: 3)
        {
            Change = level => (level.goals, level.limits, level.failureRate) = (new Goals { gold = 900 }, new Limits { timer = 20 }, 50),
        });
        (PlayerLevelData.CurEarnGolds, PlayerLevelData.CurComboGolds, PlayerLevelData.CurTip) = (1320, 180, 65);
        game.WaitFor(Common.GameWinPanel, patience: 60);
        TakeAfter(game, album, 0.9, "opening");
        TakeAfter(game, album, 5, "counted");
        game.TapWhenReady("tocontinue/Button");
        TakeAfter(game, album, 0.9, "leaving");

        foreach ((LevelType type, int tokens) in new[] { (LevelType.LT_Normal, 0), (LevelType.LT_Tournament, 0), (LevelType.LT_ActivityMap, 12) })
        {
            game.EnterLevel(new LevelStart(8, SubLevel: 2));
            Save.PlayerRuntimeData.LevelInfo!.levelType = (int)type;
            GameWinPanel panel = UIManager.GetPanelByName<GameWinPanel>(Common.GameWinPanel)!;
            if (type == LevelType.LT_Normal)
                panel.FillInfo(Golds: 2400, Tips: 120, Diamonds: 3, ComboGolds: 340, Key: 1, IsDoubleGolds: true, lvDiff: 1);
            else
                panel.FillInfo(Diamonds: 2, tokensID: (int)EProp.EP_PropFestivalTaskScore, tokensCount: tokens);
            panel.Open();
            TakeAfter(game, album, 7, $"{type}");
        }
    }
}
