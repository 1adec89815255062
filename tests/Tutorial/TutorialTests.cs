/*
 * Runs the real tutorial in a driven game and checks that a player can get through it whatever he
 * does: clicking elsewhere, looking away, quitting, or leaving the scene. Other tests hold the
 * code and the configured tables against each other, so that a step known to one is not missing
 * from the other. Callbacks given to FirstMinutes or FollowTutorial are asked at each step; true
 * goes on, false stops there. A few tests replace or thin out the table, which must happen after
 * the driver has loaded it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Developer;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Kitchen.Description;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Tutorial;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.Tutorial.Overlay;
using static Harborbite.Tutorial.BeginnerGuideManager;

namespace Harborbite.Tests.Tutorial;

public sealed class TutorialTests
{
    private const int Snack = 100101;
    private const int LambLesson = 2190;

    private static readonly DriverOptions guided = new() { Tutorial = true };

    /// <summary>
    /// Rows keep the order of the table, and a row belongs here if the first step of its lesson
    /// does. The table is read anew at each use, so a driver must have loaded it before.
    /// </summary>
    private static IEnumerable<int> ForcedSteps =>
        CDManager.Table<TutorialInfoTable>().Rows.Select(row => row.id).Where(id => FirstMinutes.Includes(Lessons.FirstStepOf(id)));

    [Fact]
    public void A_new_player_meets_every_forced_step_in_order_whatever_else_is_clicked()
    {
        using var game = new GameDriver(guided);
        // Holds the steps in the order they were met. The later comparison moves the priority
        // group to the end with a stable sort, so the order inside that group and among the others
        // is still checked.
        List<int> seen = [];
        new FirstMinutes(game, step =>
        {
            // Other kinds of step may turn up on the way; they go through the same checks below
            // but are not part of the expected list.
            if (GuideSteps.KindOf(step) == TutorialType.Force)
                seen.Add(step);
            BeginnerGuidePanel overlay = BeginnerGuidePanel.Existing!;
            // The speech bubble must not hide anything the step highlights, or the player could
            // not see what to click.
            Assert.DoesNotContain(overlay.Speech.Covered, covered => AllCurHighLightGos.Any(lit => covered.Overlaps(ScreenArea.Of(lit))));

            game.Press(Key.Back);
            game.Minimise(TimeSpan.FromSeconds(2));
            // Only a step that ends on its target can be tested with stray taps; one that ends on
            // any click would be finished by them.
            foreach (Vector2 elsewhere in GuideSteps.EndsOnTarget(step)
                ? new Vector2[] { new(1850, 1030), new(1200, 40), new(90, 640) }
                : [])
                game.TapAt(elsewhere);
            Assert.Equal(step, game.TutorialStep);
            return true;
        }).Play();

        // The yacht's rows stand last, but its ship comes early.
        Assert.Equal(ForcedSteps, seen.OrderBy(step => CDManager.Table<TutorialInfoTable>().GetGroupID(step) == Common.PriorityGroup));
        Assert.Equal(2, PlayerRuntimeData.PlayerDeviceLevel(1, 1));
    }

    [Fact]
    public void The_first_level_waits_for_who_looks_away_before_its_lesson_speaks()
    {
        using var game = new GameDriver(guided);
        game.TapWhenReady(GameDriver.PlayButton);
        game.WaitUntil(() => GameInstance.IsRunning && IsTutorialOpening, timeout: 120);
        game.App.SetFocused(false);
        // The loss of focus needs frames to take effect; read earlier, the play time could still
        // move on and the exact comparison would fail.
        game.Frames(2);
        double played = GameInstance.PlayTime;
        game.Seconds(5);
        Assert.Equal(played, GameInstance.PlayTime);

        game.App.SetFocused(true);
        game.Seconds(5);
        // Five seconds after the focus is back the lesson must react to its action, which shows
        // that the wait has ended.
        int step = game.TutorialStep;
        game.TryTutorialStep();
        game.Seconds(1);
        Assert.NotEqual(step, game.TutorialStep);
    }

    [Fact]
    public void Every_step_with_code_of_its_own_is_in_the_table()
    {
        // Loading the tables is all this test needs, so the driver begins with that.
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        // Collects ids from the public constants of GuideSteps and from the lists that code keeps
        // elsewhere. The cast unboxes, so a constant there that is not an int would make this
        // throw. None is taken out because it names no row.
        int[] known =
        [
            .. typeof(GuideSteps).GetFields().Where(field => field.IsLiteral).Select(field => (int)field.GetRawConstantValue()!)
                .Except([GuideSteps.None]),
            .. GuideSteps.CookedWithoutListener, .. GuideSteps.ImpatientGuests, .. GuideSteps.Gifts.Keys,
            .. Common.JumpSceneTutorialIDs, Common.BeginYachtID,
            .. ProgressCommands.FirstOptionalTutorials, .. ProgressCommands.TutorialsOnTheWay.Select(lesson => lesson.Id),
        ];
        // Except leaves the ids without a row, so a failure lists just the missing ones.
        Assert.Empty(known.Except(CDManager.Table<TutorialInfoTable>().Rows.Select(row => row.id)));
    }

    [Fact]
    public void Quitting_at_every_forced_step_still_leads_to_the_end()
    {
        using var game = new GameDriver(guided);
        HashSet<int> quitAt = [];
        new FirstMinutes(game, step =>
        {
            // Add returns false for an id already in the set: a forced step is quit at the first
            // meeting and played at the second. The kind is tested first, so other steps never get
            // into the set.
            if (GuideSteps.KindOf(step) != TutorialType.Force || !quitAt.Add(step))
                return true;
            game.Restart(TimeSpan.FromHours(3));
            game.WaitForTitle();
            // After the restart the step is gone, so the driver must not try to finish it; the
            // play has to pick up again from the title.
            return false;
        }).Play();
        // Both sides are sorted, since a hash set promises no order.
        Assert.Equal(ForcedSteps.Order(), quitAt.Order());
        Assert.Equal(2, PlayerRuntimeData.PlayerDeviceLevel(1, 1));
    }

    [Theory]
    [InlineData(FinishCondition.ClickBtn, null, "no target")]
    [InlineData(FinishCondition.DragSliderToMax, null, "no target")]
    [InlineData(FinishCondition.ClickBtn, "Nowhere/Button", "Can't find the target")]
    public void A_step_that_cannot_be_shown_is_logged_and_gives_the_game_back(FinishCondition end, string? path, string logged)
    {
        using var game = GameDriver.InLevel(new LevelStart(2), guided);
        // A null path means that the step names no target; the other case names one that is not in
        // the scene. The two are logged differently.
        var action = new ConfigureTable.Action { dialogue = new(), circleClick = new() { assetPath = path } };
        var step = new TutorialInfo { id = 2001, trigger = (int)TriggerType.GameFail, finishCondition = (int)end, action = action };
        CDManager.Put(new TutorialInfoTable { Rows = [step] });
        Init(forceInit: true);

        CheckTutorial(TriggerType.GameFail);
        // The game is locked as soon as the step begins, before it has found its target. That is
        // why giving up must release everything.
        Assert.True(Input.IsLocked);
        // Within 11 seconds the step gives up and logs exactly one fault.
        Assert.Contains(logged, Assert.Single(game.ExpectFaults(() => game.Seconds(11))));
        Assert.False(IsTutorialOpening || IsForceLock || Input.IsLocked);
        Assert.True(game.CanTap("PauseBtn"));
    }

    [Fact]
    public void Every_device_and_every_booster_is_taught_in_the_level_that_brings_it()
    {
        using var game = GameDriver.InLevel(new LevelStart(1));
        LevelInfoTable levels = CDManager.Table<LevelInfoTable>();
        TutorialInfoTable steps = CDManager.Table<TutorialInfoTable>();

        // What a machine makes by itself is there soon after the level has begun, and its lesson waits for that. Others wait for an order.
        HashSet<(int Restaurant, int Level)> taughtWithFood =
        [
            .. CDManager.Table<IngredientInfoTable>().Rows
                .Where(food => steps.GetIDFromTriggerParameter(TriggerType.FoodOrdered, food.id) > 0
                    || (steps.GetIDFromTriggerParameter(TriggerType.FoodCooked, food.id) > 0
                        && KitchenDescription.Of(food.region).Machines.Exists(machine => machine.Repeats && machine.Makes == food.num)))
                .Select(food => (food.region, food.minLevel)),
        ];
        // Takes devices whose restaurant has levels and whose level is not already covered by a
        // dish, and turns each into the id of that level. First throws if the restaurant has no
        // row for the device's level, so such a gap also fails the test.
        var devices = CDManager.Table<MachineInfoTable>().MachineInfo
            .Where(device => levels.Rows.Exists(level => level.region == device.region)
                && !taughtWithFood.Contains((device.region, device.minLevel)))
            .Select(device => levels.Rows.First(level => (level.region, level.lvl) == (device.region, device.minLevel)).id);
        // Boosters tied to a level that does not exist are left out. The list is built at once
        // because it is gone through twice below.
        var boosters = CDManager.Table<BoosterInfoTable>().Rows.Where(booster =>
            levels.GetLevelInfo(booster.minLevel) is not null).ToList();

        // A booster to be used before the game needs two lessons: one when it is unlocked and one
        // in the panel where its level is chosen.
        IEnumerable<(TriggerType Trigger, int Parameter)> lessons =
        [
            .. devices.Select(level => (TriggerType.EnterGameScene, level)),
            .. boosters.Select(booster => (TriggerType.FirstUnlockProp, booster.id)),
            .. boosters.Where(booster => booster.type == (int)EItemType.IT_UsableBeforeInGameScene)
                .Select(booster => (TriggerType.SelectLevelPanle, booster.minLevel)),
        ];
        // A negative id is the answer for a trigger and parameter that no step has.
        var missing = lessons.Where(lesson => steps.GetIDFromTriggerParameter(lesson.Trigger, lesson.Parameter) < 0);
        Assert.True(!missing.Any(), $"TutorialInfo has no step for {string.Join(", ", missing)}.");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_has_begun_a_dish_before_it_is_ordered_needs_no_lesson_on_it(bool isBegun)
    {
        using var game = GameDriver.InLevel(new LevelStart(11), guided);
        TutorialInfo lesson = Lessons.FirstStepOf(LambLesson);
        // With the other lessons out of the way, an open tutorial can only be this one.
        Lessons.LeaveOnly(lesson);
        if (isBegun)
            game.Tap("Kitchen/Lamb");
        CheckTutorialInTurn(TriggerType.FoodOrdered, lesson.triggerParameter);
        // A dish already begun makes the lesson count as finished without being shown; otherwise
        // it opens and is not finished yet.
        Assert.Equal((!isBegun, isBegun), (IsTutorialOpening, PlayerRuntimeData.IsOptionalBegginerGuideFinished(lesson.id)));
    }

    [Fact]
    public void A_gift_is_not_given_again_after_quitting_at_its_step()
    {
        using var game = GameDriver.InLevel(new LevelStart(7), guided);
        game.FollowTutorial(step => step != 2117);
        // The gift is there while its step is still open, so quitting now leaves the gift saved
        // and the step undone.
        Assert.Equal((2117, 1), (game.TutorialStep, PropManager.GetPropCount(Snack)));

        game.Restart();
        game.WaitForTitle();
        Init(forceInit: false);
        game.EnterLevel(new LevelStart(7));
        game.FollowTutorial();
        Assert.Equal(1, PropManager.GetPropCount(Snack));
    }

    [Fact]
    public void A_step_whose_scene_goes_lets_go_and_comes_again()
    {
        using var game = GameDriver.InLevel(new LevelStart(1), guided);
        game.FollowTutorial(step => step != 1008);
        // The scene is replaced while step 1008 is still open, which must free the locks it held.
        game.EnterLevel(new LevelStart(1, SubLevel: 2));
        game.FollowTutorial();
        Assert.True(game.Level.CanTouch());

        game.EnterLevel(new LevelStart(1));
        // Stops at the first step shown: the lesson comes again from 1004, not from 1008 where it
        // was left.
        game.FollowTutorial(_ => false);
        Assert.Equal(1004, game.TutorialStep);
    }
}
