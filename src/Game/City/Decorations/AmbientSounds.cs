/*
 * Plays every sound source below a holder whose node name contains a given word, at most once per
 * interval, and fades them out on demand; a null holder gives an empty list.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;

namespace Harborbite.City.Decorations;

/// <summary>The sources of one kind of ambience, which sound together at an interval.</summary>
internal sealed class AmbientSounds(Node? holder, string kind, float interval)
{
    private readonly List<SoundSource> sources = holder?.AllBelow<SoundSource>().FindAll(source => source.Node.Name.Contains(kind)) ?? [];
    private double due;

    public void PlayIfDue()
    {
        if (Time.Now < due || !VoiceManager.GetSoundSet() || VoiceManager.CheckSoundPause())
            return;
        // The time moves on only when the sources do play, so after a mute or pause an overdue
        // sound comes at the next call.
        due = Time.Now + interval;
        sources.ForEach(static source => source.Play());
    }

    public void Silence() => sources.ForEach(static source =>
    {
        source.Stop(VoiceManager.FadeSeconds);
        source.Volume = 0;
    });
}
