using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.LevelUI.Boosters;
using Harborbite.LevelUI.Hud;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;
using Harborbite.StatusBar;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>Once nothing is flying or counting, every counter shows what the wallet or the level holds.</summary>
public sealed class CountersTellTheTruth : IInvariant
{
    /// <summary>By then a coin has flown to the level's goal, and has been counted.</summary>
    private const double LevelSeconds = 4;

    /// <summary>Seconds that a rescue adds are shown with the next frame.</summary>
    private const double ClockSeconds = 0.1;

    /// <summary>A reward may wait for as long as a dialog is open, but not for ever after.</summary>
    private const double RewardSeconds = 30;

    private const int MaxBoostersShown = 99;

    private Dictionary<Reading, double> wrongSince = [];

    public string? Check(GameDriver game)
    {
        IEnumerable<Reading> wrong = OfWallet().Concat(OfLevel()).Where(reading => reading.Shown != reading.Held);
        wrongSince = wrong.ToDictionary(reading => reading, reading => wrongSince.GetValueOrDefault(reading, game.SecondsPlayed));
        foreach ((Reading reading, double since) in wrongSince)
        {
            if (game.SecondsPlayed - since >= reading.Timeout)
                return $"{reading.Label.Node.Path} shows \"{reading.Shown}\" in place of \"{reading.Held}\".";
        }
        return null;
    }

    private static IEnumerable<Reading> OfWallet()
    {
        // The loading screen hides the old scene, whose counters never get to show a save that has taken the place of its own.
        if (Global.IsJumpingScene)
            yield break;
        double timeout = TimeoutOfWallet();
        foreach (ItemCounter counter in Scenes.FindAll<ItemCounter>())
            yield return Balance(counter.Node, counter.Item);

        // A level takes its heart at the start, and the bar only when the map shows the loss.
        if (Scenes.Find("PowerCountTxt") is { } hearts && !PropManager.HasSuperHeart && PlayerInfoPanel.Shown is { IsInTheRest: false })
            yield return Balance(hearts, Reward.Hearts);

        Reading Balance(Node counter, int item) =>
            new(counter.Require<Label>(), Common.TransCurrentToMillionString(Wallet.Balance(item)), timeout);
    }

    private static double TimeoutOfWallet()
    {
        if (PlayerInfoPanel.AreCountersAtRest)
            return 0;
        return PanelSubjects.FindFrontDialog() is null ? RewardSeconds : double.MaxValue;
    }

    private static IEnumerable<Reading> OfLevel()
    {
        if (Scenes.FindAll<GoalBar>() is not [var bar] || !GameInstance.IsRunning)
            yield break;
        foreach (PropItem booster in Scenes.FindAll<PropItem>().Where(booster =>
            PropManager.GetPropCount(booster.PropID) < MaxBoostersShown))
        {
            if (booster.Node.Find("CountBg/Count") is { IsActiveInTree: true } count)
                yield return new Reading(count.Require<Label>(), $"{Usable(booster.PropID)}", LevelSeconds);
        }
        if (Goal() is (int reached, int asked))
            yield return new Reading(bar.TargetTxt, $"{reached}/{asked}", LevelSeconds);
        if (bar.RemainTxt is null)
            yield break;
        if (GameModeBase.MaxTime > 0)
            yield return new Reading(bar.RemainTxt, $"{SecondsLeft(bar.RemainTxt)}", ClockSeconds);
        else
            yield return new Reading(bar.RemainTxt, $"{Math.Max(0, CustomersLeft)}", LevelSeconds);
    }

    /// <summary>An event may lend one more for the level.</summary>
    private static int Usable(int booster) => PropManager.GetPropCount(booster) + (Booster.IsLent(booster) ? 1 : 0);

    /// <summary>A second chance forgives lost customers, but does not bring them back.</summary>
    private static int CustomersLeft => GameModeBase.MaxCustomerNum + GameInstance.AddExtraCustomer
        - GameInstance.CustomerLeaveCount - GameInstance.CustomerKilledCount;

    /// <summary>The clock may be a frame behind, and so a second.</summary>
    private static int SecondsLeft(Label clock)
    {
        double left = Math.Max(0, GameModeBase.MaxTime + GameInstance.AddExtraTime - GameInstance.PlayTime);
        return int.TryParse(clock.Text, out int shown) && Math.Abs(shown - left) < 1 ? shown : (int)Math.Round(left);
    }

    private static (int Reached, int Asked)? Goal()
    {
        if (GameModeBase.DemandGold > 0)
            return (PlayerLevelData.GetGameSceneTotalGolds(), GameModeBase.DemandGold);
        if (GameModeBase.DemandGood > 0)
            return (PlayerLevelData.CurGoodCount, GameModeBase.DemandGood);
        if (GameModeBase.DemandProduct > 0)
            return (PlayerLevelData.CurProductCount, GameModeBase.DemandProduct);
        if (GameModeBase.DemandComboGolds > 0)
            return (PlayerLevelData.GetGameSceneComboGolds(), GameModeBase.DemandComboGolds);
        if (GameModeBase.GoalTime > 0)
            return ((int)PlayerLevelData.KeepGoalTime, GameModeBase.GoalTime);
        return null;
    }

    /// <param name="Timeout">For how many seconds the label may show just this while just that is held.</param>
    private sealed record Reading(Label Label, string Held, double Timeout)
    {
        public string Shown { get; } = Label.Text;
    }
}
