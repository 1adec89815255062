using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.Retention.Jackpot;

/// <summary>A small sign that drops in while the jackpot runs: its diamonds, the row of wins and the time that is left.</summary>
public sealed class LuckyWheelHintIconCtrl : Component
{
    /// <summary>How long it takes to come or to go.</summary>
    public const float SlideSeconds = 0.5f;

    private const float Height = 560;

    [Child] private readonly Button button = null!;
    [Child("RewardInfoTxt")] private readonly Label diamonds = null!;
    [Child("Slider")] private readonly ProgressBar bar = null!;
    [Child("Slider/Text")] private readonly Label lockText = null!;
    [Child("RemainTime")] private readonly Label remaining = null!;

    private Routine? countdown;

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    public void SetIcoBtnOnClickAction(Action action) => button.Clicked.Set(action);

    /// <summary>Slides in, and in a level then counts the win that has just been had.</summary>
    public void PlayDownAnim()
    {
        diamonds.Text = $"{Jackpot.GetThJackPotBigRewardCount()}";
        int needed = Jackpot.GetNeedWinTotalCount();
        int wins = Math.Min(Jackpot.GetVezevSequenWinTimes(), needed);
        int before = Scenes.Kind == SceneKind.Level ? Math.Max(0, wins - 1) : wins;
        bar.MaxValue = needed;
        bar.Value = before;
        lockText.Text = $"{before}/{needed}";
        Tween.StopAll(Node);
        Node.LocalPosition = Vector2.UnitY * Height;
        Node.MoveLocalYTo(0, SlideSeconds).Delayed(SlideSeconds).Eased(Ease.OutBack).OnComplete(() =>
        {
            bar.ValueTo(wins, 0.3f);
            After(0.3f, () => lockText.Text = $"{wins}/{needed}");
        });
        countdown?.Stop();
        countdown = Every(0, 1, ShowTime);
    }

    public void PlayUpHideAnim(float delay)
    {
        countdown?.Stop();
        Tween.StopAll(Node);
        Node.MoveLocalYTo(Height, SlideSeconds).Delayed(delay).Eased(Ease.InBack);
    }

    private void ShowTime()
    {
        remaining.Text = Common.GetActivityRemainTimeTxt(Jackpot.SecondsLeft);
        if (Jackpot.CheckIfTimeOut())
            PlayUpHideAnim(SlideSeconds);
    }
}
