using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Level;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.LevelUI.Win;

/// <summary>The heroine's praise for a hard level that was won at the first try: the share of players who did worse.</summary>
public sealed class BetterThanBubble : Component
{
    private const int HardFromFailureRate = 40;
    private const float MinShare = 0.6f;
    private const float MaxLuckyShare = 0.75f;
    private const float MaxShare = 0.99f;
    private const float SurplusWeight = 1.2f;

    [Child("Text")] private readonly Label text = null!;

    /// <summary>The percentage for a result; <paramref name="least"/> is the share below which it never falls.</summary>
    public static int Percent(int reached, int goal, int failureRate, float least)
    {
        float share = goal == 0 ? MaxShare : (reached - goal) * SurplusWeight / goal + failureRate / 100f;
        return (int)(Math.Min(Math.Max(least, share), MaxShare) * 100);
    }

    /// <summary>Decides whether the bubble is to be shown, and writes its text.</summary>
    public void CheckMoreThanPlayer()
    {
        LevelInfo level = RunningLevel.Info;
        bool isShown = CheckNetwork.Check() && level.failureRate >= HardFromFailureRate
            && PlayerStatistics.Instance.GetMissionFailCount(level.id) == 0;
        Node.Active = isShown;
        if (!isShown)
            return;
        LevelGoal goal = GameModeBase.LevelGoal is GoalType.Undefined or GoalType.ForTime ? default : LevelGoal.Current;
        int percent = Percent(goal.Reached, goal.Amount, level.failureRate, Rng.Range(MinShare, MaxLuckyShare));
        text.Text = LanguageManager.Instance.GetText(
            TextIds.BetterThan, $"<size=44><color=#E8483B>{LocalNumbers.Percent(percent)}</color></size>");
    }
}
