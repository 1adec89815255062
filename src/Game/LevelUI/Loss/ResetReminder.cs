using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Events;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.LevelUI.Loss;

/// <summary>What giving up would cost in an event. Each is also the name of its reminder's object.</summary>
public enum ResetRemindType { None, JackPotRemindInfo, GoldenHatRemindInfo, BattlePassRemindInfo, ActivityGameInfo }

/// <summary>Reminds a player who is about to give up of the event progress at stake.</summary>
public sealed class ResetReminder : Component
{
    private const string WheelPicture = "Assets/Textures/UI/LuckyWheel/RemindReset/LittelWheel";
    private const string HatPicture = "Assets/Textures/UI/ScoreRank/GetScoreAnimPanel/WinLevel";

    [Child("Pop")] private readonly Node pop = null!;
    [Child("Pop/BattlePassRemindInfo/Offer/Label")] private readonly Node ticketOffer = null!;

    private ResetRemindType type;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    private static GoldenHatActivity GoldenHat => GoldenHatActivity.Instance;

    /// <summary>Finds out what is at stake now.</summary>
    public void InitRemindResetInfos() => Prepare(AtStake());

    public void Prepare(ResetRemindType atStake)
    {
        type = atStake;
        Hide();
        if (type == ResetRemindType.BattlePassRemindInfo)
            FillSeason(pop.Child($"{type}"));
        else if (type == ResetRemindType.JackPotRemindInfo)
            FillJackpot(pop.Child($"{type}"));
        else if (type == ResetRemindType.GoldenHatRemindInfo)
            FillGoldenHat(pop.Child($"{type}"));
    }

    /// <summary>Pops the reminder up; false if there is nothing to remind of, or if it shows already.</summary>
    public bool TryShow()
    {
        if (type == ResetRemindType.None || Node.Active)
            return false;
        foreach (Node child in pop.Children)
            child.Active = false;
        Node.Active = true;
        Season.SetIsFirstLevel(false);
        Run(showRemindBasTrans());
        return true;
    }

    public void Hide() => Node.Active = false;

    public void OnBuyTicketClick()
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        ticketOffer.Active = false;
        UIManager.OpenPanel(Season.GetPurchaseDialogName());
    }

    protected override void Created()
    {
        foreach (Node card in pop.Children)
        {
            card.Find<Button>("closebtn")?.Clicked.Set(Node.GetAbove<WinBase>()!.Close);
            card.Find<Button>("BackBtn")?.Clicked.Set(Hide);
        }
    }

    private static ResetRemindType AtStake()
    {
        if (RunningLevel.Type == LevelType.LT_ActivityMap)
            return ResetRemindType.ActivityGameInfo;
        if (Season.CheckActivityNotTimeOut())
            return Season.CheckIsFirstLevel() || !Season.GetBattlePassDataTicksState()
                ? ResetRemindType.BattlePassRemindInfo
                : ResetRemindType.None;
        if (Jackpot.CheckNeedOpenDiscontinueRemindPanel())
            return ResetRemindType.JackPotRemindInfo;
        return GoldenHat.CheckNeedOpenDiscontinueRemindPanel() ? ResetRemindType.GoldenHatRemindInfo : ResetRemindType.None;
    }

    private static void FillJackpot(Node card)
    {
        int total = Jackpot.GetNeedWinTotalCount();
        int done = Math.Min(Jackpot.GetVezevSequenWinTimes(), total);
        string wheel = $"{WheelPicture}{PlayerRuntimeData.GetJackpotLuckyWheelState() + 1}";
        FillStake(card.Child("Remind/Now"), wheel, $"{done}/{total}");
        FillStake(card.Child("Remind/Reset"), wheel, $"0/{total}");
        card.Child<ProgressBar>("Remind/Now/Slider").Value = total > 0 ? (float)done / total : 0;
    }

    private static void FillGoldenHat(Node card)
    {
        int played = GoldenHat.GetPlayerRestaurantPlayedCount(RunningLevel.Info.id);
        card.Child<Label>("RemindTxt").Text = GoldenHat.GetGoldenHatFailLevelRemindTxt(played);
        FillStake(card.Child("Remind/Now"), $"{HatPicture}{played}", GoldenHat.GetPlayerCountTxt(played));
        FillStake(card.Child("Remind/Reset"), $"{HatPicture}{played + 1}", GoldenHat.GetPlayerCountTxt(played + 1));
    }

    /// <summary>A stage that has no picture of its own keeps the template's.</summary>
    private static void FillStake(Node stake, string picture, string text)
    {
        Image image = stake.Child<Image>("Picture");
        image.Sprite = Assets.TryLoad<Sprite>(picture + Common.PngSuffix) ?? image.Sprite;
        stake.Child<Label>("Text").Text = text;
    }

    private void FillSeason(Node card)
    {
        bool isFirstWin = Season.CheckIsFirstLevel();
        (card.Child("Remind_1").Active, card.Child("Remind_2").Active) = (isFirstWin, !isFirstWin);
        ticketOffer.Active = !Season.GetBattlePassDataTicksState() && UIManager.Exists(Season.GetPurchaseDialogName());
    }

    private IEnumerator<Wait> showRemindBasTrans()
    {
        foreach (string name in new[] { "step_1", "step_2", $"{type}" })
        {
            Node part = pop.Child(name);
            (part.Active, part.Scale) = (true, Vector2.Zero);
            yield return Wait.For(part.ScaleTo(1, 0.17f).Eased(Ease.OutBack));
        }
    }
}
