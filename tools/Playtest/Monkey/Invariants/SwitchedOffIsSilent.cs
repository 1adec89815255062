using Harborbite.Engine.Audio;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>Who has switched the music or the sounds off hears none, in no place and after no start.</summary>
public sealed class SwitchedOffIsSilent : IInvariant
{
    /// <summary>What still rings as another progress comes, which has its own switches, may ring out.</summary>
    private const double RingingSeconds = 3;

    private TmSaveData.TableItem? known;
    private double knownSince;

    public string? Breach(GameDriver game)
    {
        TmSaveData.TableItem? record = PlayerRuntimeData.SaveDataRef;
        if (record != known)
        {
            known = record;
            knownSince = game.SecondsPlayed;
        }
        return record is null || game.SecondsPlayed < knownSince + RingingSeconds ? null
            : Heard(record.MusicSet != 0, isMusic: true, "music is") ?? Heard(record.SoundSet != 0, isMusic: false, "sounds are");
    }

    private static string? Heard(bool isOff, bool isMusic, string kind) =>
        isOff && Scenes.FindAll<SoundSource>().Find(source => IsPlaying(source, isMusic)) is { } heard
            ? $"The {kind} switched off, and {heard.Clip!.Name} plays on {heard.Node.Path}."
            : null;

    private static bool IsPlaying(SoundSource source, bool isMusic) =>
        source is { IsPlaying: true, Clip: { } clip } && Hearing.IsMusic(clip.Name) == isMusic;
}
