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

    public string? Check(GameDriver game)
    {
        TmSaveData.TableItem? record = PlayerRuntimeData.SaveDataRef;
        if (record != known)
        {
            known = record;
            knownSince = game.SecondsPlayed;
        }
        if (record is null || game.SecondsPlayed < knownSince + RingingSeconds)
            return null;
        string? music = record.MusicSet != 0 ? FindPlaying(isMusic: true, "music is") : null;
        string? sound = record.SoundSet != 0 ? FindPlaying(isMusic: false, "sounds are") : null;
        return music ?? sound;
    }

    private static string? FindPlaying(bool isMusic, string kind)
    {
        SoundSource? heard = Scenes.FindAll<SoundSource>().Find(source => IsPlaying(source, isMusic));
        return heard is null ? null : $"The {kind} switched off, and {heard.Clip!.Name} plays on {heard.Node.Path}.";
    }

    private static bool IsPlaying(SoundSource source, bool isMusic) =>
        source is { IsPlaying: true, Clip: { } clip } && Hearing.IsMusic(clip.Name) == isMusic;
}
