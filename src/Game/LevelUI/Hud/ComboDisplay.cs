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

    private ProgressBar? slider;
    private Label goldText = null!;
    private Image countDown = null!;
    private float window;
    private float secondsLeft;

    [Child("Combo")]
    public Node Normal { get; private set; } = null!;

    [Child("FreezeCombo")]
    public Node Frozen { get; private set; } = null!;

    /// <summary>The countdown runs only while this is set. The display never ends a combo by itself.</summary>
    public bool IsCombo { get; set; }

    public void Use(bool frozen)
    {
        (Normal.Active, Frozen.Active) = (!frozen, frozen);
        Node look = frozen ? Frozen : Normal;
        float count = slider?.Value ?? 0;
        slider = look.Child<ProgressBar>("ComboNumSlider");
        slider.Value = count;
        goldText = look.Child<Label>("ComboGoldsText");
        countDown = look.Child<Image>("ComboCountDownBG/ComboCountDownImg");
        countDown.Fill = 0;
        window = Common.GetComboDelayTime();
    }

    public void ShowCount(int count)
    {
        Tween.StopAll(slider!);
        slider!.ValueTo(count, StepSeconds);
    }

    public void ShowGold(int gold)
    {
        goldText.Text = $"{gold}";
        goldText.Alpha = gold == 0 ? 0 : 1;
        if (gold != 0)
            goldText.Node.ScaleThrough([(1.35f, 0.1f), (1, 0.2f)]);
    }

    public void ResetWindow(bool full) => (secondsLeft, countDown.Fill) = full ? (window, 1) : (0, 0);

    public void CountDown(float seconds)
    {
        if (!IsCombo)
            return;
        secondsLeft = Math.Max(0, secondsLeft - seconds);
        countDown.Fill = secondsLeft / window;
    }
}
