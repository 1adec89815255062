/*
 * Puts each requested sound on the object's one source as its clip, to play once or in a loop, and
 * stops a sound only while it is still that clip.
 */
using Harborbite.Engine.Audio;
using Harborbite.Engine.Loading;

namespace Harborbite.Core.Sound;

/// <summary>Plays sounds by their names on its object's source, for the events of animations.</summary>
public sealed class AudioManager : Component
{
    private SoundSource Source => Node.GetOrAdd<SoundSource>();

    public void PlayClip([RefersToSound] string? sound)
    {
        if (Prepare(sound, loop: false) is { } clip)
            Source.PlayOneShot(clip);
    }

    public void PlayLoopClip([RefersToSound] string? sound)
    {
        if (Prepare(sound, loop: true) is not { } clip)
            return;
        Log.Info(clip.Name);
        Source.Play();
    }

    public void StopClip([RefersToSound] string? sound)
    {
        if (Source.Clip is { } clip && clip.Name == sound)
            Source.Stop();
    }

    /// <summary>
    /// Returns null if there is nothing to play; the source then keeps its clip and loop setting.
    /// </summary>
    private SoundClip? Prepare(string? sound, bool loop)
    {
        if (string.IsNullOrEmpty(sound))
            return null;
        // A request made while this is false also ends what the source still plays, such as a loop
        // begun earlier.
        if (!VoiceManager.GetSoundSet())
        {
            Source.Stop();
            return null;
        }
        if (Assets.Load<SoundClip>(ClipTable.SoundFolder + sound) is not { } clip)
            return null;
        Source.Loop = loop;
        Source.Clip = clip;
        return clip;
    }
}
