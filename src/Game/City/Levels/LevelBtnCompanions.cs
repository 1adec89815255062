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
    private (float From, float To, float Seconds, float Passed, Ease Ease) fade;

    public bool isPlay
    {
        get => Enabled;
        set => Enabled = value;
    }

    protected override void Attached() => Enabled = false;

    // The pulse goes on for as long as the map is shown, so it makes no tweens.
    protected override void Update(float seconds)
    {
        if (fade.Passed >= fade.Seconds)
            TurnRound();
        fade.Passed += seconds;
        BtnLight ??= Node.Find<Image>("blueBtnPS/Top/baibian");
        BtnLight?.Alpha = float.Lerp(fade.From, fade.To, fade.Ease.At(fade.Passed / fade.Seconds));
    }

    public void FadeBtnLightImg(float fadeTime) => fade = (BtnLight?.Alpha ?? 0, 0, fadeTime, 0, Ease.OutQuad);

    public void ShowBtnLightImg(float showTime) => fade = (BtnLight?.Alpha ?? 0, 1, showTime, 0, Ease.InQuad);

    public void ShowDiEffect()
    {
        diEffects ??= Node.Find("blueBtnPS/Bottom")?.GetBelow<Particles>();
        diEffects?.Play(withChildren: false);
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
