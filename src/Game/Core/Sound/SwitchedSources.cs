using Harborbite.Engine.Audio;

namespace Harborbite.Core.Sound;

/// <summary>Lets a scene's own sources respect the player's switches, and be heard from where they are.</summary>
public static class SwitchedSources
{
    public static void PlayIfSoundsAreOn(this SoundSource source)
    {
        if (!VoiceManager.GetSoundSet())
            return;
        source.SetOrigin(source.Node);
        source.Play();
    }

    /// <summary>For a track that a scene plays by itself, as the intro does.</summary>
    public static void PlayIfMusicIsOn(this SoundSource source)
    {
        if (VoiceManager.GetMusicSet())
            source.Play();
    }
}
