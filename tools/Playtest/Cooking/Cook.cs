using Harborbite.Kitchen.TmTouch;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;
using Harborbite.Tutorial;

namespace Harborbite.Playtest.Cooking;

/// <summary>How a level went.</summary>
/// <param name="Served">The dishes of which at least one was served.</param>
public sealed record Shift(ECheckResult Result, int Gold, IReadOnlySet<int> Served)
{
    public bool Won => Result is ECheckResult.ECR_TimeOverWin or ECheckResult.ECR_CustomerOverWin;
}

/// <summary>Plays the level that is on screen with the mouse, at a human's speed.</summary>
public sealed class Cook(GameDriver game, CookSkill skill)
{
    private const double LookSeconds = 0.1;
    private const double ReadSeconds = 0.5;
    private const double DoubleTapGap = 0.08;
    private const double LongestShift = 600;

    private readonly KitchenController kitchen = (KitchenController)game.Level;
    private readonly Random slips = new(game.Options.Seed);
    private readonly HashSet<int> served = [];

    /// <summary>Whether the level is still to be decided. One that was lost and continued keeps its old result while it runs.</summary>
    public static bool IsNeededIn(GameLogicManager level) => level.GameResult switch
    {
        ECheckResult.ECR_Normal => true,
        ECheckResult.ECR_TimeOverWin or ECheckResult.ECR_CustomerOverWin => false,
        _ => GameInstance.GetGameStatus() == EGameStatus.EGSRunning,
    };

    /// <summary>Plays until the level is won or lost.</summary>
    public Shift Play()
    {
        int gold = 0;
        double deadline = game.SecondsPlayed + LongestShift;
        while (IsNeededIn(kitchen))
        {
            // A win clears the tally.
            gold = PlayerLevelData.GetGameSceneTotalGolds();
            Act();
            if (game.SecondsPlayed > deadline)
                throw game.Failure("The level does not end.");
        }
        return new Shift(kitchen.GameResult, gold, served);
    }

    /// <summary>Makes the next move and takes the time that it needs, or looks around for a moment.</summary>
    public void Act()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            game.Seconds(ReadSeconds);
            game.TryTutorialStep();
            return;
        }

        if (new CookPlan(kitchen, skill).Next() is not { } move)
        {
            game.Seconds(LookSeconds);
            return;
        }

        double next = game.SecondsPlayed + skill.SecondsPerTap;
        if (slips.NextDouble() < skill.MistakeShare && Scenes.FindAll<TouchResponser>() is var targets)
            move = new CookMove(targets[slips.Next(targets.Count)].Node);
        int servedBefore = PlayerLevelData.CurProductCount;
        game.Tap(move.Target);
        if (move.Serves != 0 && PlayerLevelData.CurProductCount > servedBefore)
            served.Add(move.Serves);
        if (move.Twice)
        {
            game.Seconds(DoubleTapGap);
            game.Tap(move.Target);
            next += DoubleTapGap;
        }
        game.Seconds(next - game.SecondsPlayed);
    }
}
