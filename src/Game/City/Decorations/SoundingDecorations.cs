using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;

namespace Harborbite.City.Decorations;

/// <summary>The sounds of a train and its crossing, for its clip to call.</summary>
public sealed class JapanMapTrainCtrl : Component
{
    public SoundSource? TrainAudioPos { get; set; }

    public SoundSource? WarningAudioPos { get; set; }

    public void PlayDrive() => Play(TrainAudioPos);

    public void StopDrive() => TrainAudioPos?.Stop();

    public void PlayWarning() => Play(WarningAudioPos);

    public void StopWarning() => WarningAudioPos?.Stop();

    private static void Play(SoundSource? source)
    {
        if (VoiceManager.GetSoundSet())
            source?.Play();
    }
}

/// <summary>The sounds and the changing picture of a car, for its clip to call. Nobody hears a car that is out of sight.</summary>
public sealed class LDCarAudio : Component
{
    public Sprite[] Sprites { get; set; } = [];

    public void PlayCarVoice(int child)
    {
        if (VoiceManager.GetSoundSet() && View.Screen.Contains(Node.ScreenPosition))
            Node.Children.ElementAtOrDefault(child)?.Get<SoundSource>()?.Play();
    }

    public void ChangeSprite(int index) => Node.Get<Image>()?.Sprite = Sprites[index];
}
