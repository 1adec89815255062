using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.LevelUI.Win;

/// <summary>
/// Celebrates a won level and counts up its rewards. They were granted and saved before it opens, so quitting here loses nothing.
/// </summary>
public sealed partial class GameWinPanel : WinBase
{
    private const float MusicFadeSeconds = 1.5f;

    private const float ReturnDelay = 1.5f;
    private const float HopSeconds = 0.42f;

    /// <summary>How long its colour takes to go over into that of the panel which follows.</summary>
    private const float GiveWaySeconds = 0.4f;

    [Child] private readonly ClipPlayer winAnimator = null!;
    [Child] private readonly WinReveal reveal = null!;
    [Child("GameWin/bg")] private readonly WinBoard board = null!;
    [Child("GameWin/bg/MainTagDBANim")] private readonly Node titles = null!;
    [Child("GameWin/bg/Buttons/Video")] private readonly WinVideoOffer video = null!;
    [Child("GameWin/BeltsPS")] private readonly Node confetti = null!;
    [Child("GirlAnim")] private readonly SlideIn mGirl = null!;
    [Child("GirlAnim/MoreThan")] private readonly BetterThanBubble betterThan = null!;

    private Winnings won = null!;
    private bool BeginCloseAnim;

    public bool IsLeaving => BeginCloseAnim;

    protected override float Dim => 0.94f;

    /// <summary>The status bar leaves the winnings out until they have flown there.</summary>
    public void FillInfo(Winnings winnings)
    {
        won = winnings;
        video.Won = winnings;
        won.Paid.HoldWhile(this.IsAlive);
    }

    public override void Open()
    {
        if (!IsFirstOpen)
            return;
        base.Open();
        Global.CheckLimitItemExist();
        board.Fill(won);
        betterThan.CheckMoreThanPlayer();
        VoiceManager.PlayGameSceneBgGradualoff(MusicFadeSeconds);
        PlayOpenAnimation();
    }

    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        IsAnimationing = true;
        DimTo(Dim, 0.5f);
        mGirl.Enter(1);
        VoiceManager.PlayGameWin();
        winAnimator.Play("open");
        ShowEventWidgets();
    }

    /// <summary>The open animation has brought in the frame; the stars go on landing.</summary>
    public void OpenAnimEnd()
    {
        IsAnimationing = false;
        OpenAnimFinishCallback();
        reveal.Begin(won);
    }

    /// <summary>Does nothing until the reveal has offered to continue.</summary>
    public override void Close()
    {
        if (!OpenPanelOver || BeginCloseAnim)
            return;
        base.Close();
        PlayReviveAnimation();
        PlayerLevelData.GameWinOrFailReset();
    }

    public override void PlayReviveAnimation()
    {
        if (BeginCloseAnim)
            return;
        BeginCloseAnim = true;
        Log.Info("OnBGClick closing panel");
        winAnimator.Speed = 1;
        winAnimator.Play("GameWinPanelHideStar");
        reveal.Leave();
    }

    /// <summary>Makes room for a widget that leads on from here.</summary>
    public void CloseForWidget()
    {
        BeginCloseAnim = true;
        TellWidgetsOfDiamonds();
        base.Close();
        ReviveAnimFinishCallback();
        PlayerLevelData.GameWinOrFailReset();
        DimTo(0, GiveWaySeconds);
        StepAside();
    }

    /// <summary>The lines have shrunk away; the title glides to the middle, where it stays until the city comes.</summary>
    public void StarFlyEnd()
    {
        new WinFlight(board, won).Begin(won.Paid);
        board.ShrinkSlots();
        widgets.ForEach(widget => widget.PanelLeaving());
        mGirl.Leave(1, GameWinPanelAllDone);
    }

    /// <summary>A tap anywhere hurries the counting, and once the panel may close, closes it.</summary>
    public void OnBGClick()
    {
        if (OpenPanelOver)
        {
            Close();
        }
        else if (!reveal.IsSkipping)
        {
            Log.Info("OnBGClick opening panel");
            reveal.IsSkipping = true;
            winAnimator.Speed = WinReveal.SkipSpeed;
        }
    }

    public void StartBeltsPS()
    {
        VoiceManager.WinRibbonVoice();
        confetti.Active = true;
    }

    /// <summary>The open animation has brought in this star, counted from 1.</summary>
    public void StarLanded(int star)
    {
        if (titles.Child($"StarX/Star{star}/Won").IsActiveInTree)
        {
            titles.Child<Particles>($"StarX/Star{star}/Sparks").Play();
            VoiceManager.PlaySound(VoiceManager.GetComboAudioIndex(star + 1));
        }
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
        ChooseMainTagAnim();
        CreateEventWidgets();
        reveal.DiamondsCounted.Set(TellWidgetsOfDiamonds);
        reveal.Finished.Set(() => OpenPanelOver = true);
    }

    private void GameWinPanelAllDone()
    {
        bool returnsToCity = !widgets.Exists(widget => widget.FollowsPanel);
        board.Node.Active = returnsToCity;
        widgets.ForEach(widget => widget.PanelGone());

        // On the way back to the city it stays on the stack, since whatever opened now would be torn away.
        if (returnsToCity)
        {
            After(ReturnDelay, ReturnCity);
            Run(Rejoice());
        }
        else
        {
            ReviveAnimFinishCallback();
        }
    }

    /// <summary>Until the city comes, the stars that were won, or the emblem of another level, hop for joy in turn.</summary>
    private IEnumerator<Wait> Rejoice()
    {
        Node title = titles.Children.First(kind => kind.Active);
        List<Node> stars = [.. title.Children.Where(star => star.Find("Won") is { Active: true }).OrderBy(star => star.LocalPosition.X)];
        int hops = 0;
        while (true)
        {
            Node hopping = stars.Count > 0 ? stars[hops % stars.Count] : title;
            hopping.Find("Sparks")?.Require<Particles>().Play();
            hopping.ScaleThrough([(0.88f, 0.08f), (1.28f, 0.14f), (1, 0.22f)]);
            yield return Wait.Seconds(HopSeconds);
            hops++;
        }
    }

    private static void ReturnCity() => Global.JumpToLastSelectCity(false);

    private void ChooseMainTagAnim()
    {
        LevelInfo level = RunningLevel.Info;
        titles.Child("StarX").Active = RunningLevel.Type == LevelType.LT_Normal;
        titles.Child("TopRank").Active = RunningLevel.Type == LevelType.LT_Tournament;
        titles.Child("Activity").Active = RunningLevel.Type == LevelType.LT_ActivityMap;
        for (int star = 1; star <= Common.PerLevelMaxStatus; star++)
            titles.Child($"StarX/Star{star}/Won").Active = star <= level.subLvl;
        titles.Child("TopRank/Clock").Active = level.goals.time > 0;
        titles.Child("Activity/Second").Active = RunningLevel.Type == LevelType.LT_ActivityMap
            && CDManager.Table<LevelInfoTable>().CheckLevelIsRewardPoint(PlayerRuntimeData.PlayerSelectedWorld, level.lvl);
    }
}
