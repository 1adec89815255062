using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen;

/// <summary>The clock of a slot or a machine, with one face for cooking and one for burning. Its owner does the counting.</summary>
public sealed class CountDownItem : Component
{
    /// <summary>The shares of the burn time from which the food flashes, and from which the clock rings its alarm.</summary>
    public const float FirstWarning = 0.4f;

    public const float LastWarning = 0.75f;

    private const float PopSeconds = 0.2f;
    private const int AlarmSound = 1061;

    public bool IsShown { get; private set; }
    public bool IsNormal { get; private set; } = true;

    [Child("Dial")] private readonly Node dial = null!;
    [Child("Dial/Normal")] private readonly Node normal = null!;
    [Child("Dial/Burn")] private readonly Node burn = null!;
    [Child("Dial/Burn/Alarm")] private readonly Node alarm = null!;
    [Child("Dial/Normal/Clock_Load_Img")] private readonly Image cookRing = null!;
    [Child("Dial/Burn/Clock_FireCircle_Img")] private readonly Image burnRing = null!;

    /// <summary>Turns to one face, and gives its ring, emptied.</summary>
    public Image GetCountDownStateCircleImg(bool isnormal)
    {
        IsNormal = isnormal;
        normal.Active = isnormal;
        burn.Active = !isnormal;
        ResetAllInfo();
        return isnormal ? cookRing : burnRing;
    }

    public void SetBurned() => GetCountDownStateCircleImg(false);

    public void ResetAllInfo() => cookRing.Fill = burnRing.Fill = 0;

    /// <summary>Shows how much of the cooking is done. Called in every frame of it.</summary>
    public void ShowCooking(float share)
    {
        Open(isNormal: true);
        cookRing.Fill = share;
    }

    /// <summary>Shows how much of the burn time is gone, ever more urgently.</summary>
    public void ShowBurning(float share)
    {
        Open(isNormal: false);
        bool isUrgent = share >= LastWarning;
        if (isUrgent && burnRing.Fill < LastWarning)
            VoiceManager.CommonPlaySound(AlarmSound, true);
        burnRing.Fill = share;
        float beat = (float)double.SinPi(Time.Now * (isUrgent ? 8 : 4));
        burn.Scale = new Vector2(isUrgent ? 1.25f + 0.1f * beat : share >= FirstWarning ? 1.08f + 0.08f * beat : 1);
        burn.Rotation = isUrgent ? 12 * beat : 0;
        alarm.Active = share >= FirstWarning;
        alarm.Opacity = isUrgent ? 1 : 0.5f + 0.3f * beat;
    }

    public void Hide()
    {
        if (!IsShown)
            return;
        IsShown = false;
        Tween.StopAll(dial);
        dial.ScaleTo(0, PopSeconds).OnComplete(() => dial.Active = false);
    }

    private void Open(bool isNormal)
    {
        if (IsShown && IsNormal == isNormal)
            return;
        IsShown = dial.Active = true;
        GetCountDownStateCircleImg(isNormal);
        Tween.StopAll(dial);
        dial.Scale = new Vector2(0.4f);
        dial.ScaleTo(1, PopSeconds).Eased(Ease.OutBack);
    }
}
