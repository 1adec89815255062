using Harborbite.City.Levels;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Playtest.Tutorial;

/// <summary>A new player who does what the hand says and otherwise plays the next level, by taps alone.</summary>
/// <param name="onStep">Sees every step before it is done. If it answers false the step is left alone, as after a restart.</param>
public sealed class FirstMinutes(GameDriver game, Func<int, bool> onStep)
{
    private const double Timeout = 1500;
    private const int LastLevelGroup = 6, SecondRestaurantGroup = 7;
    private const int FirstRestaurantLevels = 10;

    private static readonly IReadOnlyList<string> waysOn =
        [GameDriver.PlayButton, "LevelSelectInfo/Btns/Normal/PlayBtn", "Buttons/tocontinue"];

    private GameLogicManager? kitchen;
    private Cook? cook;
    private bool hasLeftYacht;

    /// <summary>The lessons that everybody gets here. Those about the food of a later kitchen come in its levels.</summary>
    public static bool Includes(TutorialInfo lesson) =>
        GuideSteps.KindOf(lesson.id) == TutorialType.Force && lesson.trigger != (int)TriggerType.FoodCooked;

    /// <summary>From the title to the second restaurant. The levels 5 to 10, which have no forced lesson, count as won.</summary>
    public void Play()
    {
        PlayUntil(() => PlayerRuntimeData.IsForceTutorialsFinished(LastLevelGroup));
        PlayUntil(() => PlayerRuntimeData.IsForceTutorialsFinished(Common.PriorityGroup));
        PlayerRuntimeData.PlayerKeys(0, IsInc: false);
        BeginnerGuideManager.FinishedOptTutorialsByType(TriggerType.FirstUnlockProp, saveToData: true);
        game.EnterCity(keys: FirstRestaurantLevels - 1);
        game.ReturnFromWin(FirstRestaurantLevels);
        PlayUntil(() => PlayerRuntimeData.IsForceTutorialsFinished(SecondRestaurantGroup));
    }

    private void PlayUntil(Func<bool> isDone)
    {
        double deadline = game.SecondsPlayed + Timeout;
        while (BeginnerGuideManager.IsTutorialOpening || !isDone())
        {
            if (game.SecondsPlayed > deadline)
                throw game.Failure("The new player is stuck.");
            if (BeginnerGuideManager.IsTutorialOpening)
                game.FollowTutorial(PrepareStep);
            else if (GameLogicManager.Current is { } level && GameInstance.IsRunning)
                CookIn(level);
            else
                ContinueOnMap();
        }
    }

    /// <summary>
    /// This player has no gold left after the first upgrade, and is led out of the shop. In the middle of the first visit to the yacht he
    /// closes the game, to be led back there.
    /// </summary>
    private bool PrepareStep(int step)
    {
        if (step == GuideSteps.FirstUpgrade)
            PlayerRuntimeData.PlayerGolds(Upgrade.DevicesOf(1)[0].CostGold, IsInc: false);
        if (step == GuideSteps.VoyageBackHome && !hasLeftYacht)
        {
            hasLeftYacht = true;
            game.Restart();
            game.WaitForTitle();
            return false;
        }
        return onStep(step);
    }

    private void CookIn(GameLogicManager level)
    {
        if (level != kitchen)
        {
            kitchen = level;
            cook = new Cook(game, CookSkill.Good);
        }
        cook!.Act();
    }

    private void ContinueOnMap()
    {
        game.Seconds(0.5);
        if (BeginnerGuideManager.IsTutorialOpening || Global.IsJumpingScene)
            return;
        string level = LevelBtn.NameOf(1, PlayerRuntimeData.PlayerCanSelectedMaxLevel());
        string? button = waysOn.Append(level).FirstOrDefault(game.CanTap);
        if (button is not null)
            game.Tap(button);
    }
}
