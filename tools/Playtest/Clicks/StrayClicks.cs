using Harborbite.ConfigureTable;
using Harborbite.Engine.Inputs;
using Harborbite.Level;
using Harborbite.LevelUI.Loss;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Clicks;

/// <summary>
/// What the clicks of an average cook do that he cannot hold back when his time is up: he cooks once, and then the time runs out again and
/// again somewhere among those clicks.
/// </summary>
/// <param name="Bought">How often they paid for more time.</param>
/// <param name="GaveUp">How often they gave the level up.</param>
public sealed record StrayClicks(int Restaurant, int Bought, int GaveUp)
{
    private const int ShiftSeconds = 100;
    private const int Diamonds = 1_000_000;
    private const int OutOfReach = 1_000_000;

    public static StrayClicks Count(LevelStart level, int losses, int seed)
    {
        LevelStart start = level with
        {
            Upgrades = Upgrades.Recommended,
            Change = row =>
            {
                row.goals = new Goals { gold = OutOfReach };
                row.limits = new Limits { timer = ShiftSeconds };
            },
        };
        using var game = GameDriver.InLevel(start, new DriverOptions { Seed = seed });
        List<(double Time, Vector2 Place)> clicks = Record(game);
        var random = new Random(seed);
        int bought = 0, gaveUp = 0;
        for (int loss = 0; loss < losses; loss++)
        {
            game.BeginChapter($"restaurant {level.Restaurant}, loss {loss}");
            if (!GameInstance.IsRunning)
                game.EnterLevel(start);
            LetTimeRunOut(game);
            FinishClicks(game, clicks, random.Next(1, clicks.Count - 1), random.NextDouble());
            if (PlayerRuntimeData.PlayerDiamons() < Diamonds)
                bought++;
            else if (GameInstance.GetGameStatus() == EGameStatus.EGSFinish)
                gaveUp++;
        }
        return new StrayClicks(level.Restaurant ?? 0, bought, gaveUp);
    }

    private static List<(double Time, Vector2 Place)> Record(GameDriver game)
    {
        List<(double Time, Vector2 Place)> clicks = [];
        game.FramePlayed += Note;
        new Cook(game, CookSkill.Average).Play();
        game.FramePlayed -= Note;
        return clicks;

        void Note()
        {
            if (Input.WentDown)
                clicks.Add((game.SecondsPlayed, Input.Pointer));
        }
    }

    /// <summary>The reason has been explained before, so the offer comes at once.</summary>
    private static void LetTimeRunOut(GameDriver game)
    {
        PlayerRuntimeData.SetFailReasonShowed((int)GameFailReasonPanel.FailReason.TimeOver, true);
        PlayerRuntimeData.PlayerDiamons(Diamonds - PlayerRuntimeData.PlayerDiamons());
        GameModeBase.LevelInfo.limits.timer = 1;

        // More time is offered to who has nearly won.
        PlayerLevelData.CurEarnGolds = OutOfReach * 9 / 10;

        // Whoever has lost before is given more.
        GameInstance.AddExtraTime = 1 - GameModeBase.MaxTime;
        game.WaitUntil(() => GameInstance.GetGameStatus() == EGameStatus.EGSWaitFinish);
        GameModeBase.LevelInfo.limits.timer = ShiftSeconds * 1000;
    }

    /// <summary>Goes on as recorded until the cook has noticed, and with the click for which his hand is on its way by then.</summary>
    private static void FinishClicks(GameDriver game, List<(double Time, Vector2 Place)> clicks, int next, double share)
    {
        double origin = double.Lerp(clicks[next - 1].Time, clicks[next].Time, share) - game.SecondsPlayed;
        double noticed = game.SecondsPlayed + CookSkill.Average.NoticeSeconds;
        foreach ((double time, Vector2 place) in clicks.Skip(next))
        {
            game.WaitUntil(() => game.SecondsPlayed >= time - origin);
            bool isLast = game.SecondsPlayed >= noticed;
            game.TapAt(place);
            if (isLast)
                break;
        }
        game.Seconds(1.5);
    }
}
