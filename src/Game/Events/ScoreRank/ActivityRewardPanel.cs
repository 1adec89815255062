using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Contests;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.ScoreRank;

/// <summary>What the cooking contest has brought: one reward for the player's league, and one for his place.</summary>
public sealed class ActivityRewardPanel : StandardDialog
{
    [Child("BG/Trophy")] private readonly Image trophy = null!;
    [Child("BG/Trophy/RankTxt")] private readonly Label rankTxt = null!;
    [Child("BG/DescriptionTxt")] private readonly Label message = null!;
    [Child("BG/LeagueTxt")] private readonly Label leagueTxt = null!;
    [Child("BG/CookingLevelRewardPanel")] private readonly Node leagueRewards = null!;
    [Child("BG/RewardItemPanel")] private readonly Node placeRewards = null!;

    private Payment? paid;

    protected override void Fill()
    {
        int rank = PlayerRuntimeData.GetEventRank();
        IReadOnlyList<Reward> league =
            Reward.Package(CDManager.Table<CookingLevelInfoTable>().GetLevelTreasureBox(PlayerRuntimeData.GetCookingLevel()));
        IReadOnlyList<Reward> place =
            Reward.Package(CDManager.Table<ActivityInfoTable>().getRewardPackageFromLevel(ActivityInfoTable.contRankID, rank));
        EventGetRewardPanel.ShowTrophy(rank, trophy, rankTxt);
        message.Text = LanguageManager.Instance.GetText(TextIds.ContestPlace, rank);
        leagueTxt.Text = LanguageManager.Instance.GetText(TextIds.CookingLeague, PlayerRuntimeData.GetCookingLevel());
        ItemList.Show(leagueRewards, league);
        ItemList.Show(placeRewards, place);
        paid = Wallet.Pay(new PaidMark("scorerank", PlayerRuntimeData.EventID()), [.. league, .. place])?.HoldWhile(() => IsOpened);
        PlayerRuntimeData.SetEventStatus(ETopEventStatus.ETES_Rewarded);
    }

    protected override void Closing()
    {
        if (paid is not null)
            Flight.From(mBaseBg!).Begin(paid);
        paid = null;
    }
}
