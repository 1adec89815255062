using Harborbite.Engine.Audio;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>Who has switched the music or the sounds off hears none, in no place and after no start.</summary>
public sealed class SwitchedOffIsSilent : IInvariant
{
    public string? Breach(GameDriver game) => PlayerRuntimeData.SaveDataRef is { } record
        ? Heard(record.MusicSet != 0, isMusic: true, "music is") ?? Heard(record.SoundSet != 0, isMusic: false, "sounds are")
        : null;

    private static string? Heard(bool isOff, bool isMusic, string kind) =>
        isOff && Scenes.FindAll<SoundSource>().Find(source => IsPlaying(source, isMusic)) is { } heard
            ? $"The {kind} switched off, and {heard.Clip!.Name} plays on {heard.Node.Path}."
            : null;

    private static bool IsPlaying(SoundSource source, bool isMusic) =>
        source is { IsPlaying: true, Clip: { } clip } && Hearing.IsMusic(clip.Name) == isMusic;
}
