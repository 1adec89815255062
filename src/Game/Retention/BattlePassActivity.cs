/*
 * Connects the season pass to the course of a level, the map, the level select panel and a
 * reminder card. LevelBegan puts a score in battlePassScore, and LevelEnded hands it on after a
 * win, so the two work as a pair in that order. Dress and FillCard set up nodes they are given,
 * using this class's own queries, which answer with fixed values: 0, false or the name of a
 * dialog.
 */
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Engagement;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Text;
using Harborbite.LevelUI.Loss;
using Harborbite.Online;
using Harborbite.UI;

namespace Harborbite.Retention;

/// <summary>The season pass.</summary>
[NotYet]
public sealed class BattlePassActivity : Feature<BattlePassActivity>, ICampaignListener, ILevelPanelGuest, IStake
{
    public const string seasonEvent = "seasonEvent";

    /// <summary>What the running level is worth, noted before it loses the bonus of a first try.</summary>
    private int battlePassScore = -1;

    public enum ActivityType { Normal, Pet, Christmas }

    ResetRemindType IStake.Card => ResetRemindType.BattlePassRemindInfo;

    int IStake.Rank => 10;

    bool IStake.IsAtStake => CheckActivityNotTimeOut();

    bool IStake.IsWorthAReminder => CheckIsFirstLevel() || !GetBattlePassDataTicksState();

    public override void LevelBegan(LevelInfo level)
    {
        // Leaving here keeps the score of an earlier level in battlePassScore; LevelEnded tests
        // CountsForEvents on the outcome too, so that old score is not handed on.
        if (!level.CountsForEvents)
            return;
        battlePassScore = GetBattlePassWinScore(level.id);
        if (CheckBattlePassIsFirstWin(level.id))
            SetIsFirstLevel(true);
        CheckUpdateBattlePassFirstWinList(level.id);
    }

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is { IsWon: true, CountsForEvents: true })
            CheckActivityScore(battlePassScore);
    }

    public override void MapNewsDue()
    {
        if (CheckNeedShowNotice())
            UIManager.OpenIfBuilt(Common.BattlePassNoticeDialog);
    }

    public void Announced(Announcement announcement) => announcement.Read(seasonEvent, initBattlePassInfo);

    public void Dress(LevelSelectFillInfo description)
    {
        // GetActivityType answers an int, so the path ends in a number, as in Season_0, and not in
        // a name from ActivityType. A panel without that node is left as it is.
        if (description.Node.Find($"BattlePassRewardLabel/Season_{GetActivityType()}") is not { } line)
            return;
        line.Active = description.CurLevelInfo.CountsForEvents && CheckIfActivityNotTimeOut();
        line.Child<Label>("value").Text = $"+{GetBattlePassWinScore(description.CurLevelInfo.id)}";
    }

    public void FillCard(Node card)
    {
        (card.Child("Remind_1").Active, card.Child("Remind_2").Active) = (CheckIsFirstLevel(), !CheckIsFirstLevel());
        Button ticketOffer = card.Child<Button>("Offer/Label");
        // The offer needs both: a ticket state of false, and a purchase dialog that UIManager can
        // find under its name.
        ticketOffer.Node.Active = !GetBattlePassDataTicksState() && UIManager.Exists(GetPurchaseDialogName());
        ticketOffer.Clicked.Set(() => OnBuyTicketClick(ticketOffer));
    }

    public void CardShown() => SetIsFirstLevel(false);

    public int GetBattlePassWinScore(int levelID) => 0;

    public bool CheckBattlePassIsFirstWin(int levelID) => false;

    public void SetIsFirstLevel(bool state)
    {
    }

    public void CheckUpdateBattlePassFirstWinList(int levelID)
    {
    }

    public void CheckActivityScore(int addScore)
    {
    }

    public bool CheckActivityNotTimeOut() => false;

    public bool CheckIfActivityNotTimeOut() => false;

    public bool CheckIsFirstLevel() => false;

    public bool GetBattlePassDataTicksState() => false;

    public string GetPurchaseDialogName() => Common.BattlePassPurchaseDialog;

    public bool CheckNeedShowNotice() => false;

    public int GetActivityType() => 0;

    public int GetBattlePassCurLevel() => 0;

    public void initBattlePassInfo(string seasonEventInfoStr)
    {
    }

    private void OnBuyTicketClick(Button ticketOffer)
    {
        // When the network error dialog opens instead, the button stays in place for another try;
        // otherwise it is hidden before the purchase dialog opens.
        if (Common.OpenCommNetErrorDialog())
            return;
        ticketOffer.Node.Active = false;
        UIManager.OpenPanel(GetPurchaseDialogName());
    }
}
