/*
 * Disturbs tutorial steps with stray input, a restart, a lost level or another dialog and checks
 * that the player can go on playing. Cases pairs step numbers with mishaps. The test brings the
 * game to the step, runs the mishap's method on it, and then waits until no tutorial is open and
 * no lock is left. xunit makes a new instance of the class for each case, so each has a GameDriver
 * of its own.
 */
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Tutorial;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;
using static Harborbite.Tutorial.BeginnerGuideManager;

namespace Harborbite.Tests.Tutorial;

/// <summary>Whatever happens in the middle of a step, the player gets the game back, and no gift twice.</summary>
public sealed class BadInputTests : IDisposable
{
    public enum Mishap { Fidgets, Quits, LosesLevel, MeetsDialog }

    // A step of each kind. Fidgeting and quitting at the forced ones is part of the first minutes' own tests.
    private static readonly int[] inLevel = [2010, 2020, 2021, 2022, 2023, 2050, 2115, 2117, 2247, 2441];
    private static readonly int[] forcedInLevel = [1004, 1006, 1007, 1005, 1015];
    private static readonly int[] afterLoss = [2025, 2028];
    private static readonly int[] onMap = [2150, 2151, 2040, 2041, 2042, 2043, 2006, 2007, 2166, 2186, 2220, 3032, 3033];
    private static readonly int[] clickOnMap = [2150, 2041, 2043];

    private readonly GameDriver game = new(new DriverOptions { Tutorial = true });

    public static IEnumerable<object[]> Cases =>
    [
        .. Each(Mishap.Fidgets, [.. inLevel, .. afterLoss, .. onMap]),
        .. Each(Mishap.Quits, [.. inLevel, .. afterLoss, .. onMap]),
        .. Each(Mishap.LosesLevel, [.. inLevel, .. forcedInLevel]),
        .. Each(Mishap.MeetsDialog, clickOnMap),
    ];

    /// <summary>
    /// Adds up the stock of the two usable kinds of booster. Quit compares the sum before and after
    /// its restart to show that a gift is not given twice.
    /// </summary>
    private static int Boosters => CDManager.Table<BoosterInfoTable>().Rows
        .Where(item => (EItemType)item.type is EItemType.IT_UsableGameScene or EItemType.IT_UsableAtSettlment)
        .Sum(item => PropManager.GetPropCount(item.id));

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Cases))]
    public void The_player_gets_the_game_back(int step, Mishap mishap)
    {
        game.MeetLesson(step);
        // A step may have others before it in its lesson, and those have to be played first. Each
        // round follows one until CurrentID moves on, so the mishap meets the wanted step.
        for (int before = Lessons.FirstStepOf(step).id; before != step; before = CurrentID)
        {
            game.WaitUntil(() => game.TutorialStep != 0);
            game.TryTutorialStep();
            game.WaitUntil(() => CurrentID != before);
        }

        Action<int> happen = mishap switch { Mishap.Fidgets => Fidget, Mishap.Quits => Quit, Mishap.LosesLevel => Lose, _ => MeetDialog };
        happen(step);

        game.WaitUntil(() => !IsTutorialOpening && !IsForceLock && !Input.IsLocked);
        if (mishap == Mishap.Fidgets && GameLogicManager.Current is { } level)
            game.WaitUntil(level.CanTouch);
    }

    private static IEnumerable<object[]> Each(Mishap mishap, int[] steps) => steps.Select(step => new object[] { step, mishap });

    /// <summary>Escape, a minimised window and stray clicks, before the step is on screen and while it is.</summary>
    private void Fidget(int step)
    {
        Fumble(clicks: true);
        game.WaitUntil(() => game.TutorialStep != 0);
        // With the step on screen, stray clicks are tried just where it ends on its target. Other
        // steps might be ended by a click elsewhere, and the check below expects the step to be
        // there still.
        Fumble(clicks: GuideSteps.EndsOnTarget(step));
        Assert.Equal(step, game.TutorialStep);
        game.FollowTutorial();
        Assert.Equal(1, PlayerRuntimeData.GetTutorialStatusByID(step));

        void Fumble(bool clicks)
        {
            game.Press(Key.Back);
            game.Minimise(TimeSpan.FromSeconds(2));
            foreach (Vector2 elsewhere in clicks ? new Vector2[] { new(1870, 1030), new(1200, 700), new(90, 900) } : [])
                game.TapAt(elsewhere);
        }
    }

    private void Quit(int step)
    {
        game.WaitUntil(() => game.TutorialStep == step);
        int owned = Boosters;
        game.Restart();
        game.WaitForTitle();
        game.TapWhenReady(GameDriver.PlayButton);
        game.WaitUntil(() => MainSceneManager.instance is not null && !Global.IsJumpingScene);
        // Steps outside the map need their situation brought about again. That may open the
        // tutorial or find the step already done, so either ends the wait, and the boosters must
        // be as many as before.
        if (!onMap.Contains(step))
        {
            game.Seconds(2);
            game.WaitForQuietMap();
            LevelLessons.BringAbout(game, Lessons.FirstStepOf(step));
            game.WaitUntil(() => IsTutorialOpening || PlayerRuntimeData.GetTutorialStatusByID(step) == 1, timeout: 200);
            if (afterLoss.Contains(step))
                game.WaitFor(Common.WaitFinishPanel, timeout: 200);
            Assert.Equal(owned, Boosters);
        }
        game.Seconds(10);
        game.FollowTutorial();
    }

    /// <summary>The level runs on until the step is on screen, and may be lost in that time.</summary>
    private void Lose(int step)
    {
        GameModeBase.LevelInfo.limits.noAwayVistors = true;
        PlayerLevelData.CurLastCustomerCount = 1;
        game.FollowTutorial();
        game.TapWhenReady($"{Common.WaitFinishPanel}/BG/CloseBtn");
        game.WaitFor(Common.GameFailPanel);
    }

    private void MeetDialog(int step)
    {
        UIManager.OpenPanel(Common.BackpackPanel);
        game.TapWhenReady($"{Common.BackpackPanel}/BG/CloseBtn");
        // The click that closed the backpack must not count as the click that the step asks for.
        Assert.Equal(0, PlayerRuntimeData.GetTutorialStatusByID(step));
    }
}
