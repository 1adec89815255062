using Harborbite.City.LevelSelect;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Events.Contests;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.Events.Tournament;

/// <summary>The tournament's ranking, which turns into a description of its next level.</summary>
public sealed class StageClearEventDialog : ContestDialog
{
    private const float SwapSeconds = 0.3f;
    private const float ShrunkScale = 0.5f;

    [Child("BG")] private readonly Node RankBg = null!;
    [Child("BG/ContinueBtn/Text")] private readonly Label SelectLevelTxt = null!;
    [Child("LevelSelectInfo")] private readonly Node LevelSelectInfoTrans = null!;
    [Child("LevelSelectInfo")] private readonly LevelSelectFillInfo LevelSelectFillinfo = null!;

    private bool LevelSelectIsOpen;

    /// <summary>The counters of the status bar that belong to the ranking.</summary>
    private HudMask? rankingCounters;

    protected override EventActivityBaseManager Contest => Tournament;

    protected override int NewPoints => Tournament.NewPoints;

    private static TournamentActivity Tournament => TournamentActivity.Instance;

    /// <summary>Turns to the next level. Without one there is nothing here for the player.</summary>
    public override void ContinueBtnOnClick()
    {
        if (Tournament.GetTopRankActivityLevelInfo() is not { } level)
        {
            Close();
            return;
        }
        PlayerRuntimeData.LevelInfo = level;
        LevelSelectIsOpen = true;
        Swap(RankBg, LevelSelectInfoTrans);
        ChangeCounters(HudMask.None);
        LevelSelectFillinfo.Init(isReplay: false, this);
        LevelSelectFillinfo.ResponsePanelOpenAnimFinish();
    }

    public void ShowRank()
    {
        if (!LevelSelectIsOpen)
            return;
        LevelSelectIsOpen = false;
        LevelSelectFillinfo.CloseLimitItem();
        Swap(LevelSelectInfoTrans, RankBg);
        ChangeCounters(rankingCounters);
    }

    public override bool TakeEscape()
    {
        bool wasLevelShown = LevelSelectIsOpen;
        ShowRank();
        return wasLevelShown || base.TakeEscape();
    }

    protected override void Init()
    {
        base.Init();
        rankingCounters = Counters;
        LevelSelectFillinfo.GetCloseBtn().Clicked.Set(() =>
        {
            VoiceManager.PlayTouch();
            ShowRank();
        });
    }

    protected override void Fill()
    {
        Tournament.SetVezevShownMainActUIPanel();
        base.Fill();
        SelectLevelTxt.Text = LanguageManager.Instance.GetText(TextIds.LevelNumber, Tournament.GetActivityPoolIdx() + 1);
        LevelSelectIsOpen = false;
        LevelSelectInfoTrans.Active = false;
        Counters = rankingCounters;
        Tween.StopAll(RankBg);
        RankBg.Active = true;
        RankBg.TakesInput = null;
        RankBg.Opacity = 1;
        RankBg.Scale = Vector2.One;
    }

    protected override void TimeIsUp() => ShowRank();

    protected override void Closing()
    {
        base.Closing();
        Tournament.ForgetNewPoints();
    }

    /// <summary>The level's card reaches up to where the status bar is, so the bar hides its counters while the card is shown.</summary>
    private void ChangeCounters(HudMask? counters)
    {
        Counters = counters;
        HiddenTopUI._instance?.PanelNameToHidde2(Node.Name);
    }

    /// <summary>One side of the dialog shrinks away, and the other swells up in its place.</summary>
    private static void Swap(Node from, Node to)
    {
        Tween.StopAll(from);
        Tween.StopAll(to);
        from.TakesInput = false;
        from.ScaleTo(ShrunkScale, SwapSeconds);
        from.FadeTo(0, SwapSeconds).OnComplete(() => from.Active = false);
        to.Active = true;
        to.TakesInput = null;
        to.Opacity = 0;
        to.Scale = new Vector2(ShrunkScale);
        to.FadeTo(1, SwapSeconds);
        to.ScaleThrough([(1.05f, SwapSeconds), (1, 0.1f)]);
    }
}
