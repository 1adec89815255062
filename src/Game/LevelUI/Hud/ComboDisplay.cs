/*
 * Draws a combo's state on one of two looks. Use has to come first, because it binds the slider,
 * label and countdown image that the other methods write to. ResetWindow then fills or empties the
 * time window, and CountDown drains it.
 */
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.LevelUI.Hud;

/// <summary>The combo's length, the gold of its last step and the time left to extend it, in the usual or the frozen look.</summary>
public sealed class ComboDisplay : Component
{
    private const float StepSeconds = 0.3f;

    private ProgressBar? ComboSlider;
    private Label ComboGoldsText = null!;
    private Image ComboCountDownImg = null!;
    private float MaxComboTime;
    private float CurrentComboTime;

    [Child("Combo")]
    public Node Normal { get; private set; } = null!;

    [Child("FreezeCombo")]
    public Node Frozen { get; private set; } = null!;

    /// <summary>The countdown runs only while this is set. The display never ends a combo by itself.</summary>
    public bool IsCombo { get; set; }

    public void Use(bool frozen)
    {
        Normal.Active = !frozen;
        Frozen.Active = frozen;
        Node look = frozen ? Frozen : Normal;
        // Carries the count over, so that a switch in mid-combo keeps it; on the first call no
        // slider is bound yet and it starts at 0.
        float count = ComboSlider?.Value ?? 0;
        ComboSlider = look.Child<ProgressBar>("ComboNumSlider");
        ComboSlider.Value = count;
        ComboGoldsText = look.Child<Label>("ComboGoldsText");
        ComboCountDownImg = look.Child<Image>("ComboCountDownBG/ComboCountDownImg");
        // Empties only the picture: CurrentComboTime stays, so the next CountDown of a running
        // combo draws the remaining share again.
        ComboCountDownImg.Fill = 0;
        MaxComboTime = Common.GetComboDelayTime();
    }

    public void ShowCount(int count)
    {
        Tween.StopAll(ComboSlider!);
        ComboSlider!.ValueTo(count, StepSeconds);
    }

    public void ShowGold(int gold)
    {
        ComboGoldsText.Text = $"{gold}";
        ComboGoldsText.Alpha = gold == 0 ? 0 : 1;
        if (gold != 0)
            ComboGoldsText.Node.ScaleThrough([(1.35f, 0.1f), (1, 0.2f)]);
    }

    public void ResetWindow(bool full)
    {
        CurrentComboTime = full ? MaxComboTime : 0;
        ComboCountDownImg.Fill = full ? 1 : 0;
    }

    public void CountDown(float seconds)
    {
        if (!IsCombo)
            return;
        // Stops at 0, so 0.1 seconds left less a step of 0.25 gives an empty image, not a negative
        // fill.
        CurrentComboTime = Math.Max(0, CurrentComboTime - seconds);
        ComboCountDownImg.Fill = CurrentComboTime / MaxComboTime;
    }
}
