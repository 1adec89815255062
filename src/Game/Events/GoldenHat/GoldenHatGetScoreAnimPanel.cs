/*
 * Plays the scene between a won level and the win panel. Open fills in the picture, texts and bar
 * from the try count, then PlayOpenAnimation hides the parts and starts PlaySteps, which brings
 * them in one after another. Until those steps end, neither the button nor the back key can leave.
 * ClosePanel then closes this panel and opens the win panel.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.LevelUI;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Events.GoldenHat;

/// <summary>
/// Between a won level and the win panel: the hat for the try that it took, and its points. After a win at the first try, the way to the
/// next box gets shorter.
/// </summary>
public sealed class GoldenHatGetScoreAnimPanel : WinBase
{
    [Child] private readonly Button BgBtn = null!;
    [Child("BaseImg")] private readonly Node BaseImg = null!;
    [Child("UpTail")] private readonly Node UpTail = null!;
    [Child("DownTail")] private readonly Node DownTail = null!;
    [Child("LevelIconImg")] private readonly Image LevelIconImg = null!;
    [Child("LevelIconImg/Text")] private readonly Label countTxt = null!;
    [Child("Score")] private readonly Label ScoreTxt = null!;
    [Child("Nova")] private readonly Node NovaPsTrans = null!;
    [Child("ContinueTxt")] private readonly Node ContinueTrans = null!;
    [Child("HUD")] private readonly Node HudBaseImgTrans = null!;
    [Child("HUD/Stages")] private readonly GoldenHatBar stages = null!;

    private static GoldenHatActivity Hat => GoldenHatActivity.Instance;

    private static bool IsFirstTry => Hat.LevelPlayedCount == 1;

    public override void Open()
    {
        base.Open();
        int played = Hat.LevelPlayedCount;
        LevelIconImg.Sprite = Assets.Load<Sprite>($"{GoldenHatActivity.TryPicture}{played}{Common.PngSuffix}");
        countTxt.Text = Hat.GetPlayerCountTxt(played);
        ScoreTxt.Text = $"+{Hat.GetScoreNum(played)}";
        // The bar starts one hat short so that PlaySteps can fill in the new one: with 3 first-try
        // wins it shows 2, then fills to 3. After a later try its parent node stays hidden.
        stages.Show(Hat.FirstWinCount - 1);
        ChangePanelBg.Instance.ChangeBg($"{RunningLevel.Info.diff}", EChangeBg.ECB_GetScoreAnim, HudBaseImgTrans);
        Node.Active = true;
        PlayOpenAnimation();
    }

    public override void PlayOpenAnimation()
    {
        // TakeEscape checks this flag, so it must be set before the steps run and cleared only at
        // their end.
        IsAnimationing = true;
        DimTo(Dim, 0.45f);
        Node.Opacity = 0;
        Node.FadeTo(1, 0.3f);
        BgBtn.Interactable = false;
        // Only the width starts at zero, so the band opens sideways at full height.
        BaseImg.Scale = new Vector2(0, 1);
        LevelIconImg.Node.Scale = Vector2.Zero;
        ScoreTxt.Node.Scale = Vector2.Zero;
        ContinueTrans.Scale = Vector2.Zero;
        UpTail.Active = false;
        DownTail.Active = false;
        NovaPsTrans.Active = false;
        HudBaseImgTrans.Active = false;
        Run(PlaySteps());
    }

    /// <summary>Makes room for the win panel.</summary>
    public void ClosePanel()
    {
        // Both the back key and a direct call end here; when the panel is not open, the win panel
        // is not opened again.
        if (!IsOpened)
            return;
        Close();
        StepAside();
        ReviveAnimFinishCallback();
        UIManager.OpenPanel(Common.GameWinPanel);
    }

    /// <summary>The back key leads on too, once all is shown.</summary>
    public override bool TakeEscape()
    {
        if (!IsAnimationing)
            ClosePanel();
        // The key counts as handled even during the animation, when it does nothing else.
        return true;
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
    }

    private IEnumerator<Wait> PlaySteps()
    {
        yield return Wait.Seconds(0.3f);
        VoiceManager.PlayGoldenHatGetScoreSound();
        // Neither sweep is waited for: they last 0.5 s and run on while the band opens in 0.2 s
        // and the hat flies in.
        Sweep(UpTail, -1);
        Sweep(DownTail, 1);
        yield return Wait.For(BaseImg.ScaleTo(1, 0.2f).Eased(Ease.OutQuad));

        // The hat comes flying from the front.
        LevelIconImg.Node.Scale = new Vector2(3);
        LevelIconImg.Alpha = 0;
        LevelIconImg.FadeTo(1, 0.2f);
        yield return Wait.For(LevelIconImg.Node.ScaleTo(0.9f, 0.25f).Eased(Ease.InQuad));
        NovaPsTrans.Active = true;
        // The hat's bounce of 0.24 s runs beside the score's of 0.3 s, and only the longer one is
        // waited for.
        LevelIconImg.Node.ScaleThrough([(1.08f, 0.12f), (1, 0.12f)]);
        yield return Wait.For(ScoreTxt.Node.ScaleThrough([(1.6f, 0.15f), (1, 0.15f)]));
        if (IsFirstTry)
        {
            HudBaseImgTrans.Active = true;
            // The resting place must be read before the shift. The bar starts its own height away
            // from it and moves back.
            Vector2 rest = HudBaseImgTrans.AnchoredPosition;
            HudBaseImgTrans.AnchoredPosition -= Vector2.UnitY * HudBaseImgTrans.Size.Y;
            yield return Wait.For(HudBaseImgTrans.MoveAnchoredTo(rest, 0.25f).Eased(Ease.OutBack));
            stages.FillTo(Hat.FirstWinCount);
        }
        ContinueTrans.ScaleTo(1, 0.2f);
        // Reached after waits of 0.3, 0.2, 0.25 and 0.3 s, about 1.05 s in all, or 1.3 s when the
        // bar slides in too.
        BgBtn.Interactable = true;
        IsAnimationing = false;
        OpenAnimFinishCallback();
    }

    /// <summary>A streak of light runs along an edge of the band, to one side.</summary>
    private void Sweep(Node tail, int side)
    {
        tail.Active = true;
        // Starting from X 0 lets a reopened panel sweep again from the middle instead of from
        // where the last sweep ended.
        tail.AnchoredPosition = tail.AnchoredPosition with { X = 0 };
        tail.MoveAnchoredTo(tail.AnchoredPosition with { X = side * Node.Size.X }, 0.5f).Eased(Ease.OutQuad)
            .OnComplete(() => tail.Active = false);
    }
}
