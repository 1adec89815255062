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
    private const float LowFlame = 0.8f;
    private const float HighFlame = 0.9f;

    private static readonly Color ember = new(1, 0.08235294f, 0);

    public bool IsShown { get; private set; }
    public bool IsNormal { get; private set; } = true;

    [Child("Dial")] private readonly Node dial = null!;
    [Child("Dial/Normal")] private readonly Node NormalTrans = null!;
    [Child("Dial/Burn")] private readonly Node BurnTrans = null!;
    [Child("Dial/Burn/Alarm")] private readonly Node alarm = null!;
    [Child("Dial/Normal/Clock_Load_Img")] private readonly Image Clock_Load_Img = null!;
    [Child("Dial/Burn/Clock_FireCircle_Img")] private readonly Image Clock_FireCircle_Img = null!;
    [Child("Dial/Burn/Clock_Fire_Img")] private readonly Image Clock_Fire_Img = null!;

    protected override void Deactivated() => StopFireImgTween();

    /// <summary>Turns to one face, and gives its ring, emptied.</summary>
    public Image GetCountDownStateCircleImg(bool isnormal)
    {
        TurnTo(isnormal);
        return isnormal ? Clock_Load_Img : Clock_FireCircle_Img;
    }

    /// <summary>Turns to the burn face, whose flame then flickers.</summary>
    public void SetBurned()
    {
        StopFireImgTween();
        TurnTo(isNormal: false);
        Clock_Fire_Img.ColorTo(Color.White, 0.5f).Looped(yoyo: true);
        Clock_Fire_Img.Node.ScaleTo(HighFlame, 0.7f).Looped(yoyo: true);
    }

    public void StopFireImgTween()
    {
        Tween.StopAll(Clock_Fire_Img);
        Tween.StopAll(Clock_Fire_Img.Node);
    }

    public void ResetAllInfo()
    {
        Clock_Load_Img.Fill = 0;
        Clock_FireCircle_Img.Fill = 0;
        Clock_Fire_Img.Color = ember;
        Clock_Fire_Img.Node.Scale = new Vector2(LowFlame);
    }

    /// <summary>Shows how much of the cooking is done. Called in every frame of it.</summary>
    public void ShowCooking(float share)
    {
        Open(isNormal: true);
        Clock_Load_Img.Fill = share;
    }

    /// <summary>Shows how much of the burn time is gone, ever more urgently.</summary>
    public void ShowBurning(float share)
    {
        Open(isNormal: false);
        bool isWarning = share >= FirstWarning;
        bool isUrgent = share >= LastWarning;
        if (isUrgent && Clock_FireCircle_Img.Fill < LastWarning)
            VoiceManager.CommonPlaySound(SoundIds.ReminderSound, true, from: Node);
        Clock_FireCircle_Img.Fill = share;
        float beat = (float)double.SinPi(Time.Now * (isUrgent ? 8 : 4));
        float scale = 1;
        if (isUrgent)
            scale = 1.25f + 0.1f * beat;
        else if (isWarning)
            scale = 1.08f + 0.08f * beat;
        BurnTrans.Scale = new Vector2(scale);
        BurnTrans.Rotation = isUrgent ? 12 * beat : 0;
        alarm.Active = isWarning;
        alarm.Opacity = isUrgent ? 1 : 0.5f + 0.3f * beat;
    }

    public void Hide()
    {
        if (!IsShown)
            return;
        IsShown = false;
        StopFireImgTween();
        Tween.StopAll(dial);
        dial.ScaleTo(0, PopSeconds).OnComplete(() => dial.Active = false);
    }

    private void TurnTo(bool isNormal)
    {
        IsNormal = isNormal;
        NormalTrans.Active = isNormal;
        BurnTrans.Active = !isNormal;
        ResetAllInfo();
    }

    private void Open(bool isNormal)
    {
        if (IsShown && IsNormal == isNormal)
            return;
        dial.Active = true;
        IsShown = true;
        if (isNormal)
            TurnTo(isNormal: true);
        else
            SetBurned();
        Tween.StopAll(dial);
        dial.Scale = new Vector2(0.4f);
        dial.ScaleTo(1, PopSeconds).Eased(Ease.OutBack);
    }
}
