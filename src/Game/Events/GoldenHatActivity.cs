/*
 * Connects the golden hat event to level starts, wins, announcements, purchase data and the card
 * that shows what is at stake. With the status fixed at None and the try count at 0, a level start
 * goes no further than BeginPlayRestaurantLevel, and PanelBefore names no panel.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engagement;
using Harborbite.Engine.Text;
using Harborbite.Level.Control;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Loss;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>The ranked event in which won levels earn golden hats.</summary>
[NotYet]
public sealed class GoldenHatActivity : Feature<GoldenHatActivity>, ICampaignListener, IWinPrelude, IStake, IPurchaseContext
{
    public const string goldenHatEvent = "goldenHatEvent";

    private const string HatPicture = "Assets/Textures/UI/ScoreRank/GetScoreAnimPanel/WinLevel";

    public int LevelPlayedCount => 0;

    ResetRemindType IStake.Card => ResetRemindType.GoldenHatRemindInfo;

    int IStake.Rank => 30;

    bool IStake.IsAtStake => CheckNeedOpenDiscontinueRemindPanel();

    private bool IsRunning => GetActivityStatus() == EventActivityStatus.IsAcitve;

    public override void LevelBegan(LevelInfo level)
    {
        // Comes before the checks, so the level is passed on even when the event is not running or
        // a tutorial is open.
        BeginPlayRestaurantLevel(level.id);
        if (!IsRunning || !level.CountsForEvents || BeginnerGuideManager.IsTutorialOpening || GameLogicManager.Current is not { } game)
            return;
        // Both callbacks hold the game found at the level's start, so pausing and resuming act on
        // the same one.
        UIManager.Open(new GoldenHatLevelBeginRemindPanel.Args(() => game.GameLogicPauseClick(true), game.PausedContinueClick));
    }

    public void Announced(Announcement announcement) => announcement.Read(
        goldenHatEvent, text => EventStateManager.Instance.Announce(ActivityEventType.goldenhat, ActivityIsNeedDDNAInfo(), text));

    /// <summary>
    /// Null means that no panel comes before the win panel; a try count of 0 or a level that does
    /// not count for events gives that.
    /// </summary>
    public string? PanelBefore(LevelOutcome win) => LevelPlayedCount > 0 && win.CountsForEvents ? Common.GoldenHatGetScoreAnimPanel : null;

    public void FillCard(Node card)
    {
        int played = GetPlayerRestaurantPlayedCount(RunningLevel.Info.id);
        card.Child<Label>("RemindTxt").Text = GetGoldenHatFailLevelRemindTxt(played);
        ResetReminder.FillStake(card.Child("Remind/Now"), $"{HatPicture}{played}", GetPlayerCountTxt(played));
        // The card sets the present try beside the next: 1 played try shows the picture ending in
        // 1 and the one ending in 2.
        ResetReminder.FillStake(card.Child("Remind/Reset"), $"{HatPicture}{played + 1}", GetPlayerCountTxt(played + 1));
    }

    public void AddTo(DAEventData purchase) => purchase.Add("isGoldenHatOn", IsRunning);

    public EventActivityStatus GetActivityStatus() => EventActivityStatus.None;

    public bool CheckNeedOpenDiscontinueRemindPanel() => false;

    public int GetPlayerRestaurantPlayedCount(int levelID) => 0;

    public string GetGoldenHatFailLevelRemindTxt(int playedCount) => "";

    public string GetPlayerCountTxt(int playedCount) => "";

    public void BeginPlayRestaurantLevel(int levelID)
    {
    }

    public bool ActivityIsNeedDDNAInfo() => true;
}
