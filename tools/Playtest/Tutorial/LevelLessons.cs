using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;
using Harborbite.Save;
using Harborbite.Tutorial;
using static Harborbite.ConfigureTable.TriggerType;

namespace Harborbite.Playtest.Tutorial;

/// <summary>
/// What a player does to meet a lesson of a level: enters the first level that has it and cooks well, badly or not at all.
/// </summary>
public static class LevelLessons
{
    /// <summary>The parameters of a lesson about a lost level.</summary>
    private const int LostOnTime = 1, LostWithLastGuest = 2, LostWithGuest = 3, LostToBurning = 4, LostToBin = 5;

    /// <summary>The parameters of a lesson about a level's panel: what the panel tells of.</summary>
    private const int Timer = 4, LikesGoal = 5, NoBurning = 6, NoBin = 7, ComboGoal = 15, NoLostGuests = 16;

    private const int ExperiencedFrom = 5;
    private const int MaxShifts = 5;
    private const int DevicesPerRestaurant = 100;
    private const int FirstDeviceId = 2_000_000, FirstLevelId = 10_000_000;
    private const double DoubleTapGap = 0.08, GlanceSeconds = 0.1;
    private const string FirstTray = "Kitchen/Trays/Trays1";

    public static void BringAbout(GameDriver game, TutorialInfo lesson)
    {
        List<LevelInfo> levels = [.. LevelsWith(lesson)];
        if (levels is [])
            throw game.Failure($"No level is known to lead to tutorial step {lesson.id}.");
        var trigger = (TriggerType)lesson.trigger;
        if (trigger == UnableGoToNextCooking)
        {
            MisuseDevices(game, levels[^1], lesson);
            return;
        }

        // Ingredients come in their own level; a whole dish is likely to be ordered when everything is on the menu.
        bool isWholeDish = (trigger is FoodCooked or FoodOrdered)
            && CDManager.Table<IngredientInfoTable>().GetUsableLevel(lesson.triggerParameter) < 0;
        LevelStart start = StartFor(lesson, isWholeDish ? levels[^1] : levels[0]);
        game.EnterLevel(start);
        PlayUntilTriggered(game, lesson, start);
    }

    private static LevelStart StartFor(TutorialInfo lesson, LevelInfo level)
    {
        // At the lowest difficulty, which nobody meets so late, only the simplest dishes may be ordered.
        var start = new LevelStart(level.lvl, level.subLvl, level.cityId)
        {
            Change = _ => UsualPlayer.SetDifficulty(level.cityId, level.lvl),
        };
        return (TriggerType)lesson.trigger switch
        {
            // The cook does not plan combos, and needs help for a full one.
            FirstMaxCombo => start with { Upgrades = Upgrades.Recommended, Boosters = [EProp.EP_PropFreezeCombo] },
            OrganicFoodActive => start with { Boosters = [EProp.EP_PropGreenFood] },
            PropUsingInLevel => start with { Boosters = [(EProp)lesson.triggerParameter] },
            FirstGetSuperHeart => start with { Change = _ => PropManager.AddProp(EProp.EP_PropHeart15, 1) },
            _ => start,
        };
    }

    private static void PlayUntilTriggered(GameDriver game, TutorialInfo lesson, LevelStart start)
    {
        switch ((TriggerType)lesson.trigger)
        {
            case GameFail when lesson.triggerParameter is LostOnTime or LostWithLastGuest:
                PlayerLevelData.CurEarnGolds = GameModeBase.DemandGold - 1;
                break;
            case RewardTip or FirstMaxCombo or OrganicFoodActive or FoodCooked:
                CookUntilTaught(game, lesson);
                break;
            case FoodOrdered:
                WaitForOrder(game, start);
                break;
            case FoodBurned:
            case GameFail when lesson.triggerParameter is LostToBurning or LostToBin:
                BurnCupcake(game, binsIt: lesson.triggerParameter == LostToBin);
                break;
            case AddFirewood when ((KitchenController)game.Level).Gauges[0] is { Left: 0 } coldFire:
                game.Tap(coldFire.Node);
                break;
            case CantRefrigerate:
                game.WaitUntil(() => BeginnerGuideManager.IsTutorialOpening, timeout: 60);
                break;
        }
    }

    public static IEnumerable<LevelInfo> LevelsWith(TutorialInfo lesson) =>
        CDManager.Table<LevelInfoTable>().LevelInfos.Values.Where(level => Teaches(level, lesson));

    private static bool Teaches(LevelInfo level, TutorialInfo lesson) => ((TriggerType)lesson.trigger, lesson.triggerParameter) switch
    {
        (EnterGameScene or FoodCooked, var id) when level.id == id => true,
        (FoodCooked, var food) => food < FirstLevelId && food / DevicesPerRestaurant % 100 == level.region
            && CDManager.Table<IngredientInfoTable>().GetUsableLevel(food) <= level.lvl,
        (FoodOrdered, var food) => CDManager.Table<IngredientInfoTable>().GetIngredientRegion(food) == level.region
            && CDManager.Table<IngredientInfoTable>().GetUsableLevel(food) <= level.lvl,
        (AddFirewood or UnableGoToNextCooking, var device) => device / DevicesPerRestaurant == level.region
            && CDManager.Table<MachineInfoTable>().GetDeviceMinUsaleLevel(FirstDeviceId + device) <= level.lvl,
        (CantRefrigerate, var restaurant) => restaurant == level.region,
        (EnterPanel, Timer) or (GameFail, LostOnTime) => level.limits.timer > 0,
        (EnterPanel, LikesGoal) => level.goals.likes > 0,
        (EnterPanel, NoBurning) or (GameFail, LostToBurning) => level.limits.noBurn,
        (EnterPanel, NoBin) or (GameFail, LostToBin) => level.limits.noTrash,
        (EnterPanel, ComboGoal) or (FirstMaxCombo, _) => level.goals.combo > 0,
        (EnterPanel, NoLostGuests) or (GameFail, LostWithGuest) => level.limits.noAwayVistors,
        (GoalTimeLevel, _) => level.goals.time > 0,
        (FoodBurned, _) => level is { lvl: >= ExperiencedFrom, limits.noBurn: false },
        (OrganicFoodActive, _) => level is { lvl: >= ExperiencedFrom, goals.gold: > 0 },
        (RewardTip, _) => level.giveTips,
        (PropUsingInLevel or FirstGetSuperHeart, _) => level.lvl >= ExperiencedFrom,
        (CustomeWaitLeft, _) => level.limits.visitors > 0 && level.lvl > 1,
        (GameFail, LostWithLastGuest) => level.limits.visitors > 0 && level.lvl > 1 && level.goals.gold > 0,
        _ => false,
    };

    private static void KeepGuestsOut(LevelInfo level)
    {
        level.orders.startWait = 1000;
        level.limits = new Limits { visitors = 10 };
    }

    /// <summary>A cook would begin the dish ahead, and need no lesson. Guests may happen not to order it in the first shifts.</summary>
    private static void WaitForOrder(GameDriver game, LevelStart start)
    {
        for (int shift = 0; shift < MaxShifts; shift++)
        {
            if (shift > 0)
                game.EnterLevel(start);
            while (!BeginnerGuideManager.IsTutorialOpening && Cook.IsNeededIn(game.Level))
                game.Seconds(GlanceSeconds);
            if (BeginnerGuideManager.IsTutorialOpening)
                return;
        }
    }

    private static void CookUntilTaught(GameDriver game, TutorialInfo lesson)
    {
        var cook = new Cook(game, CookSkill.Good);
        while (!BeginnerGuideManager.IsTutorialOpening && Cook.IsNeededIn(game.Level))
        {
            // Whoever does it right before being told counts as taught.
            if (PlayerRuntimeData.IsOptionalBegginerGuideFinished(lesson.id))
                Lessons.LeaveOnly(lesson);
            cook.Act();
        }
    }

    /// <summary>
    /// Uses whatever comes to hand, and begins anew a few times. Sooner or later that leads to each lesson about a device that can't go on.
    /// </summary>
    private static void MisuseDevices(GameDriver game, LevelInfo level, TutorialInfo lesson)
    {
        const int Tries = 60, Taps = 100;
        const double TapSeconds = 0.5;
        var random = new Random(lesson.id);

        // All devices are there, and nobody comes.
        var start = new LevelStart(level.lvl, level.subLvl, level.cityId) { Change = KeepGuestsOut };
        for (int attempt = 0; attempt < Tries; attempt++)
        {
            // Some lessons count as learnt once it was done right.
            Lessons.LeaveOnly(lesson);
            game.EnterLevel(start);
            TouchResponser[] fixtures = [.. Scenes.FindAll<TouchResponser>()];
            for (int tap = 0; tap < Taps; tap++)
            {
                game.Tap(random.GetItems(fixtures, 1)[0].Node);
                game.Seconds(TapSeconds);
                if (BeginnerGuideManager.IsTutorialOpening)
                    return;
            }
        }
        throw game.Failure("No way of cooking led to the lesson.");
    }

    private static void BurnCupcake(GameDriver game, bool binsIt)
    {
        game.Seconds(1);
        game.Tap("Kitchen/Batter");
        game.WaitUntil(() => PlayerLevelData.CurBurnedCount > 0);
        if (!binsIt)
            return;
        game.Tap(FirstTray);
        game.Seconds(DoubleTapGap);
        game.Tap(FirstTray);
    }
}
