using Harborbite.Save;

namespace Harborbite.Core.Sound;

/// <summary>Plays the surf and gulls that the events of its object's clips name, so that they keep time with the waves.</summary>
public sealed class WaveDrangonSoundCtrl : Component
{
    public bool IsCanPlaySound { get; private set; } = true;

    /// <summary>Allows or forbids further sounds; those that play are stopped either way.</summary>
    public void SetBoolIsCanPlaySound(bool isCan)
    {
        IsCanPlaySound = isCan;
        VoiceManager.StopAllWaveAndBire();
    }

    public void OnSoundEvent([RefersToSound] string soundName) => Run(PlayWhenWanted(soundName));

    /// <summary>The title moves before the save is read, and only the save knows whether the player wants sounds.</summary>
    private IEnumerator<Wait> PlayWhenWanted(string soundName)
    {
        if (PlayerRuntimeData.SaveDataRef is null)
            yield return Wait.Until(() => PlayerRuntimeData.SaveDataRef is not null);
        if (IsCanPlaySound)
            VoiceManager.PlayWaveAndBird(soundName);
    }
}
