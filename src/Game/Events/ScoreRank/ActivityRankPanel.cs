using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Friends.Ranking;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Online.Legacy;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.ScoreRank;

/// <summary>The ranking of the cooking contest, and the league in which the player cooks.</summary>
public sealed class ActivityRankPanel : StandardPanel
{
    private const float ShownLeague = 1.25f;

    [Child("BG/List")] private readonly RankingList list = null!;
    [Child("BG/TimeImg/Text")] private readonly Label TimeTxt = null!;
    [Child("BG/LeagueBtn/cookinglevel_txt")] private readonly Label leagueTxt = null!;
    [Child("CookingLevelInfoPanel")] private readonly Node CookingLevelInfoPanel = null!;
    [Child("CookingLevelInfoPanel/Leagues")] private readonly Node leagues = null!;

    private static int League => Math.Max(1, PlayerRuntimeData.GetCookingLevel());

    public void ShowLeagues(bool isShown)
    {
        CookingLevelInfoPanel.Active = isShown;
        foreach ((int index, Node league) in leagues.Children.Index())
        {
            bool isOwn = index + 1 == League;
            league.Child<Label>("Text").Text = $"{index + 1}";
            league.Child("GlowOrbYellow").Active = isOwn;
            league.Scale = Vector2.One;
            if (isOwn && isShown)
                league.ScaleTo(ShownLeague, 0.4f).Eased(Ease.OutBack);
        }
    }

    protected override void Fill()
    {
        ShowLeagues(false);
        leagueTxt.Text = LanguageManager.Instance.GetText(TextIds.CookingLeague, League);
        TopActivityManager.Instance.UpdateLocalEventRank(TopActivityManager.CurrentServerEvent?.ID ?? 0);
        list.Show([.. Global.MyEventRank.RankInf.Select(Ranked)], $"{PlayerRuntimeData.PlayerGameID()}");
        EverySecond(() => TimeTxt.Text = Common.GetActivityRemainTimeTxt(TopActivityManager.SecondsLeft ?? 0));
    }

    private static RankedPlayer Ranked(DispRankInf row, int index)
    {
        string name = TopActivityManager.IsSelf(row) ? Global.FBPFmanager.GetSelfName() : row.Name ?? "";
        return new RankedPlayer($"{row.GameID}", name, row.FacebookID ?? "", Frame: 0, row.Count, Note: "")
        {
            Prize = Reward.Package(CDManager.Table<ActivityInfoTable>().getRewardPackageFromLevel(ActivityInfoTable.contRankID, index + 1)),
        };
    }
}
