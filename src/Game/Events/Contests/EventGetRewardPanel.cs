/*
 * Shows the player's place in a finished contest and pays the reward on the way out. FillInfo
 * stores the contest and starts the entrance, so it has to run before Continue, which pays that
 * same contest and fades the panel out. ShowTrophy and Pay are static and work without a filled
 * panel.
 */
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items.Rewards;

namespace Harborbite.Events.Contests;

/// <summary>The result of a contest, over its ranking: the player's place with a trophy, and with a click the reward in its box.</summary>
public sealed class EventGetRewardPanel : Component
{
    private const int Trophies = 4;

    [Child] private readonly Button T_BgBtn = null!;
    [Child("InformTxt")] private readonly Label RSP_InformTxt = null!;
    [Child("TrophyImg")] private readonly Image RSP_TrophyImg = null!;
    [Child("TrophyImg/RankTxt")] private readonly Label RSP_RankImgTxt = null!;
    [Child("ToContinue")] private readonly Node T_ToContinue = null!;

    private EventActivityBaseManager contest = null!;

    public void FillInfo(EventActivityBaseManager over)
    {
        contest = over;
        // SelfRank counts a player with score 0 too, while the place's reward goes by PaidPlace,
        // which is then 0.
        int rank = contest.SelfRank;
        ShowTrophy(rank, RSP_TrophyImg, RSP_RankImgTxt);
        RSP_InformTxt.Text =
            rank == 1 ? LanguageManager.Instance.GetText(TextIds.ContestWon) : LanguageManager.Instance.GetText(TextIds.ContestPlace, rank);
        PlayEntrance();
    }

    private void PlayEntrance()
    {
        Node.Active = true;
        Node.Opacity = 0;
        // Stays off until the trophy's last scaling step completes, so a click cannot start the
        // fade-out during the entrance.
        T_BgBtn.Interactable = false;
        Node.FadeTo(1, 0.3f);
        T_ToContinue.Scale = Vector2.Zero;
        RSP_TrophyImg.Node.Scale = Vector2.Zero;
        VoiceManager.PlayGetAchiveSound();
        RSP_TrophyImg.Node.ScaleThrough([(1.2f, 0.2f), (0.85f, 0.16f), (1.05f, 0.16f), (0.95f, 0.16f), (1, 0.16f)]).OnComplete(() =>
        {
            T_ToContinue.ScaleTo(1, 0.2f);
            T_BgBtn.Interactable = true;
        });
    }

    /// <summary>The first three places have trophies of their own; on the last one stands the place.</summary>
    public static void ShowTrophy(int rank, Image trophy, Label place)
    {
        // Place 2 loads trophy-2; place 7 loads trophy-4 with "7" on it. Place 0, outside a group,
        // also loads trophy-4, but without a number.
        trophy.Sprite = Assets.Load<Sprite>($"events/trophy-{(rank is > 0 and < Trophies ? rank : Trophies)}");
        place.Text = rank < Trophies ? "" : $"{rank}";
    }

    /// <summary>Pays the reward, and then shows it; nothing if none is due.</summary>
    public static void Pay(EventActivityBaseManager contest) =>
        contest.ClaimReward(new RewardsPanel.Show { Box = BoxOf(contest.SelfRank) });

    public void Continue()
    {
        // Goes off before paying, so a second click during the fade does nothing; the next
        // entrance turns it on again.
        T_BgBtn.Interactable = false;
        Pay(contest);
        Node.FadeTo(0, 0.3f).OnComplete(() => Node.Active = false);
    }

    /// <summary>
    /// Place 0 falls through to blue, like 7 and beyond.
    /// </summary>
    private static CommonRewardPanelBoxColor BoxOf(int rank) => rank switch
    {
        1 => CommonRewardPanelBoxColor.Yellow,
        2 or 3 => CommonRewardPanelBoxColor.Pink,
        >= 4 and <= 6 => CommonRewardPanelBoxColor.Purple,
        _ => CommonRewardPanelBoxColor.Blue,
    };
}
