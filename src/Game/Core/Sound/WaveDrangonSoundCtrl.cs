using Harborbite.Engine.Animation;

namespace Harborbite.Core.Sound;

/// <summary>Plays the surf and gulls that the sound events of its object's puppet name, so that they keep time with the waves.</summary>
public sealed class WaveDrangonSoundCtrl : Component
{
    /// <summary>The name of a clip's event whose argument names a sound.</summary>
    private const string SoundEvent = "soundEvent";

    public bool IsCanPlaySound { get; private set; } = true;

    /// <summary>Allows or forbids further sounds; those that play are stopped either way.</summary>
    public void SetBoolIsCanPlaySound(bool isCan)
    {
        IsCanPlaySound = isCan;
        VoiceManager.StopAllWaveAndBire();
    }

    public void OnSoundEvent(string soundName)
    {
        if (IsCanPlaySound)
            VoiceManager.PlayWaveAndBird(soundName);
    }

    protected override void Start()
    {
        IsCanPlaySound = true;
        Node.Require<Puppet>().EventReached.Add(reached =>
        {
            if (reached.Name == SoundEvent)
                OnSoundEvent(reached.Argument ?? "");
        });
    }
}
