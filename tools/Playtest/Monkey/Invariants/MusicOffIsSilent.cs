using Harborbite.Engine.Audio;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>Who has switched the music off hears none, in no place and after no start.</summary>
public sealed class MusicOffIsSilent : IInvariant
{
    public string? Breach(GameDriver game) =>
        PlayerRuntimeData.SaveDataRef is { MusicSet: not 0 } && Scenes.FindAll<SoundSource>().Find(IsMusic) is { } heard
            ? $"The music is switched off, and {heard.Clip!.Name} plays."
            : null;

    private static bool IsMusic(SoundSource source) => source is { IsPlaying: true, Clip: { } clip } && Hearing.IsMusic(clip.Name);
}
