/*
 * Receives the news of the game for the fruit run, such as a changed player, an ended level or an
 * announcement, and hands each to the method that deals with it.
 */
using Harborbite.City;
using Harborbite.Engagement;
using Harborbite.Level;
using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>The fruit run, a race that combos drive.</summary>
[NotYet]
public sealed class FruitRunDataMgr : Feature<FruitRunDataMgr>, ICampaignListener
{
    public override void PlayerChanged() => CheckIfNeedRestorAchiveBySeverInfo();

    public override void LevelEnded(LevelOutcome outcome)
    {
        // A lost level, or a win that does not count for events, passes no combo score on.
        if (outcome is { IsWon: true, CountsForEvents: true })
            AddMyScore(PlayerLevelData.CurComboScore);
    }

    public override void MapNewsDue()
    {
        // The scene manager must exist by now, as a missing one would throw here.
        if (MainSceneManager.instance!.IsQuiet && CheckIfCanShowEnterBtn() && !IfHasShowIntroductionPanel())
            UIManager.OpenIfBuilt(Common.FruitRunIntroductionPanel);
    }

    public void Announced(Announcement announcement) => CheckDDNAMessage(announcement.Parameters);

    public void AddMyScore(int value)
    {
    }

    public bool CheckIfCanShowEnterBtn() => false;

    public bool IfHasShowIntroductionPanel() => false;

    public void CheckIfNeedRestorAchiveBySeverInfo()
    {
    }

    public void CheckDDNAMessage(IReadOnlyDictionary<string, object?> gameParameters)
    {
    }
}
