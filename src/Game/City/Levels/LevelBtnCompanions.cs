using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.City.Levels;

/// <summary>Pulses the light of a blue button, and sends out a ring with every beat.</summary>
public sealed class LevelBtnLightImgDoFade : Component
{
    private const float HalfBeat = 0.8f;

    private Image? BtnLight;
    private Particles? diEffects;
    private Fade fade;
    private float passed;

    public bool isPlay
    {
        get => Enabled;
        set => Enabled = value;
    }

    protected override void Attached() => Enabled = false;

    // The pulse goes on for as long as the map is shown, so it makes no tweens.
    protected override void Update(float seconds)
    {
        if (passed >= fade.Seconds)
            TurnRound();
        passed += seconds;
        BtnLight ??= Node.Find<Image>("blueBtnPS/Top/baibian");
        BtnLight?.Alpha = float.Lerp(fade.From, fade.To, fade.Ease.At(passed / fade.Seconds));
    }

    public void FadeBtnLightImg(float fadeTime) => Begin(to: 0, fadeTime, Ease.OutQuad);

    public void ShowBtnLightImg(float showTime) => Begin(to: 1, showTime, Ease.InQuad);

    public void ShowDiEffect()
    {
        diEffects ??= Node.Find("blueBtnPS/Bottom")?.GetBelow<Particles>();
        diEffects?.Play(withChildren: false);
    }

    private void Begin(float to, float seconds, Ease ease)
    {
        fade = new Fade(BtnLight?.Alpha ?? 0, to, seconds, ease);
        passed = 0;
    }

    private void TurnRound()
    {
        if (fade.To == 0)
        {
            ShowBtnLightImg(HalfBeat);
            return;
        }

        FadeBtnLightImg(HalfBeat);
        ShowDiEffect();
    }

    private readonly record struct Fade(float From, float To, float Seconds, Ease Ease);
}

/// <summary>The chime of a new star, for its clip to call.</summary>
public sealed class LevelBtnGetStartAniPlaySound : Component
{
    [Child]
    private readonly SoundSource sound = null!;

    public void PlaySound()
    {
        if (VoiceManager.GetSoundSet())
            sound.Play();
    }
}

/// <summary>Sorts the parts of a button's greeting light behind and before the button.</summary>
public sealed class BtnUnlockEffectSetting : Component
{
    private static readonly IReadOnlyList<int> orderAry = [-3, -3, -2, -2, 1, 1, 1, 2, 2];

    public void Init(int btnSort)
    {
        foreach ((Node part, int offset) in Node.Children.Skip(1).Zip(orderAry))
            part.Order = btnSort + offset;
    }
}
