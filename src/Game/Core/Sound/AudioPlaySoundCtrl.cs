using Harborbite.Engine.Audio;

namespace Harborbite.Core.Sound;

/// <summary>Plays its object's source on request.</summary>
public sealed class AudioPlaySoundCtrl : Component
{
    public void PlayAudioSource() => Node.Require<SoundSource>().PlayIfSoundsAreOn();
}
