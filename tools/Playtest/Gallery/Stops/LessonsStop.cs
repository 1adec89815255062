/*
 * Follows the tutorial's optional steps and takes a picture of each step. Visit skips the forced
 * tutorial, walks through two cities in OnTheMap, enters the levels that bring a lesson, and ends
 * with a shift that is played only until a tutorial opens. The local Follow does the waiting and
 * the photographing for all of them, and OnTheMap gets it as a delegate because it has no album of
 * its own.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Level;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The tutorial's steps that come once, at a first meeting, each in the place where it comes.</summary>
public sealed class LessonsStop : IGalleryStop
{
    private const double ShiftSeconds = 200;

    /// <summary>
    /// Each rule selects the first row of the level table that meets it, so the order of the rows
    /// decides which level is shown, and a rule that no level meets throws.
    /// </summary>
    private static readonly IReadOnlyList<Func<LevelInfo, bool>> rules =
    [
        level => level.limits.timer > 0, level => level.goals.likes > 0, level => level.limits.noBurn, level => level.limits.noTrash,
        level => level.limits.noAwayVistors, level => level.goals.combo > 0, level => level.goals.time > 0,
    ];

    public string Name => "lessons";

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    public DriverOptions Configure(DriverOptions usual) => usual with { Tutorial = true };

    public void Visit(GameDriver game, Album album)
    {
        game.SkipForcedTutorial();
        OnTheMap(game, Follow);

        // Duplicates stay in: a level chosen by a trigger and by a rule, or by two rules, is
        // entered twice.
        foreach (LevelInfo level in LevelsOf(TriggerType.EnterGameScene).Concat(rules.Select(Levels.Rows.First)).OrderBy(level => level.id))
        {
            game.EnterLevel(new LevelStart(level.lvl, level.subLvl, level.cityId));
            Follow();
        }

        // A shift that begins well and is then left alone: a tip, an impatient guest, and the first loss.
        game.EnterLevel(new LevelStart(Level: 2));
        var cook = new Cook(game, CookSkill.Good);
        // The second condition ends the loop when the level is decided before any tutorial has
        // opened.
        while (!BeginnerGuideManager.IsTutorialOpening && game.Level.GameResult == ECheckResult.ECR_Normal)
            cook.Act();
        for (int lesson = 0; lesson < 3; lesson++)
            Follow(ShiftSeconds);

        void Follow(double patience = 0)
        {
            // With a patience of 0 the condition holds at once, so only a tutorial that is already
            // open is followed. With 200 the game may run up to that many seconds until one opens.
            game.WaitUntil(() => BeginnerGuideManager.IsTutorialOpening || patience == 0, patience);
            game.FollowTutorial(step =>
            {
                album.Take($"{step}");
                return true;
            });
        }
    }

    /// <summary>
    /// The trigger's parameter is used as a level's id, so it must name an existing row: the
    /// sorting in Visit reads the id of each result.
    /// </summary>
    private static IEnumerable<LevelInfo> LevelsOf(TriggerType trigger) => CDManager.Table<TutorialInfoTable>().Rows
        .Where(step => GuideSteps.KindOf(step.id) == TutorialType.Optional && step.trigger == (int)trigger)
        .Select(step => Levels.GetLevelInfo(step.triggerParameter)!);

    private static void OnTheMap(GameDriver game, Action<double> follow)
    {
        // The first gift, and the panel of its level.
        game.EnterCity(keys: 5);
        follow(GameDriver.UsualPatience);
        game.Seconds(4);
        UIManager.ClosePanel(Common.LevelSelectPanel);
        game.Seconds(1);
        game.TapWhenReady("SelBtn-1-5");
        follow(GameDriver.UsualPatience);

        // A booster to choose, a lost heart and the first landmark.
        PlayerRuntimeData.PlayerKeys(-PlayerRuntimeData.PlayerKeys());
        game.EnterCity(keys: 19);
        follow(0);
        game.Seconds(4);
        UIManager.ClosePanel(Common.LevelSelectPanel);
        game.Seconds(1);
        // These two triggers are raised by hand instead of being played for, and each tutorial is
        // followed before the next one is raised.
        BeginnerGuideManager.CheckTutorial(TriggerType.ReduceEnergyInMap);
        follow(0);
        BeginnerGuideManager.CheckTutorial(TriggerType.CityPassed, 1);
        follow(0);
        game.ReturnFromWin(20);
        follow(0);
        game.Seconds(4);
        follow(0);
        TakeReward(game);
        game.WaitFor(Common.LevelSelectPanel);
        game.WaitForQuietMap();

        // The arrival in London, and the opening of its first restaurant.
        PlayerRuntimeData.PlayerSelectedLevel = 1;
        game.EnterCity(city: 2);
        follow(GameDriver.UsualPatience);
        game.TapWhenReady($"{Common.LastCityGoldExchangePanel}/BG/CloseBtn");
        game.Seconds(3);
        game.TapWhenReady("Buildings/Building1");
        TakeReward(game);
        follow(GameDriver.UsualPatience);
        game.WaitFor(Common.LevelSelectPanel);
        game.WaitForQuietMap();
    }

    private static void TakeReward(GameDriver game)
    {
        game.WaitFor(Common.BuildingRewardsPanel);
        game.Seconds(5);
        UIManager.ClosePanel(Common.BuildingRewardsPanel);
    }
}
