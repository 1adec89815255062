using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.LevelUI;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Events.GoldenHat;

/// <summary>Holds a level up for a moment at its start, to say which try this is and what a win will bring.</summary>
public sealed class GoldenHatLevelBeginRemindPanel : WinBase
{
    private const float DelaySeconds = 0.1f;
    private const float RemindShowDuraTime = 2;

    [Child("BaseImg")] private readonly Node BaseImg = null!;
    [Child("BaseImg/LevelIconImg")] private readonly Image LevelIconImg = null!;
    [Child("BaseImg/Text")] private readonly Label countTxt = null!;
    [Child("BaseImg/RemindTxt")] private readonly Label RemindTxt = null!;

    /// <summary>The step that comes next: first that the banner shows, and then that it goes.</summary>
    private Routine? next;

    public override void Open()
    {
        base.Open();
        GoldenHatActivity hat = GoldenHatActivity.Instance;
        int played = Math.Min(hat.GetPlayerRestaurantPlayedCount(RunningLevel.Info.id), GoldenHatActivity.MaxTries);
        LevelIconImg.Sprite = Assets.Load<Sprite>($"{GoldenHatActivity.TryPicture}{played}{Common.PngSuffix}");
        countTxt.Text = hat.GetPlayerCountTxt(played);
        RemindTxt.Text = LanguageManager.Instance.GetText(TextIds.WinBringsPoints, hat.GetScoreNum(played));
        Node.Active = true;
        Node.Opacity = 0;
        next?.Stop();
        next = After(DelaySeconds, ShowUp);
    }

    /// <summary>Hides the banner and lets the level go on. It may come before the banner has shown.</summary>
    public override void Close()
    {
        next?.Stop();
        if (!IsOpened)
            return;
        base.Close();
        Node.ShowWithFade(false);
        RunningLevel.SetPaused(this, false);
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        MoveToLayer(EUIRootType.EURT_Top);
    }

    private void ShowUp()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            Close();
            return;
        }
        RunningLevel.SetPaused(this, true);
        Node.Opacity = 1;
        BaseImg.Scale = new Vector2(0, 1);
        BaseImg.ScaleTo(1, 0.2f).Eased(Ease.OutQuad);
        LevelIconImg.Node.Scale = Vector2.Zero;
        LevelIconImg.Node.ScaleTo(1, 0.3f).Delayed(0.15f).Eased(Ease.OutBack);
        next = After(RemindShowDuraTime, Close);
    }
}
