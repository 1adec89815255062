using Harborbite.Engine.Audio;
using Harborbite.Engine.Tweens;

namespace Harborbite.Core.Sound;

// The one music source and its changes of track.
public sealed partial class VoiceManager
{
    /// <summary>In which music and loops come and go, where nothing asks for silence at once.</summary>
    internal const float FadeSeconds = 0.5f;

    /// <summary>For so long the last track is still heard under the next, which so begins out of it and not out of silence.</summary>
    private const float OverlapSeconds = 0.2f;

    /// <summary>In which music leaves for a next track.</summary>
    internal const float TrackFadeOutSeconds = FadeSeconds + OverlapSeconds;

    private const float LevelMusicStartVolume = 0.66f;
    private const float DuckedMusicVolume = 0.05f;
    private const float LowerMusicSeconds = 1;

    /// <summary>The share of its volume that the music has once play is over.</summary>
    private const float BackgroundShare = 0.45f;

    private const int NoTrack = 0;

    private readonly Queue<Routine> trackChanges = [];
    private readonly TrackEntries entries = new();
    private int track;
    private int wantedTrack;

    /// <summary>The entry at which the track began.</summary>
    private int firstEntry;
    private Routine? returnToVolume;
    private SoundSource musicSource = null!;

    /// <summary>The music was paused since the last track was asked for, so a track that begins now waits too.</summary>
    private bool isMusicHeld;

    internal static SoundSource MusicSource => Instance.musicSource;

    private bool HasMusic => trackChanges.Count > 0 || musicSource.IsPlaying || musicSource.IsPaused;

    /// <summary>
    /// Fades the music out, then starts the track at <paramref name="volume"/> and brings it to the music volume. One that plays already
    /// goes on.
    /// </summary>
    public static void PlayMusic(int id, float volume, bool loop)
    {
        VoiceManager manager = Instance;
        if (!manager.musicState)
            return;
        manager.returnToVolume?.Stop();
        if (id == manager.wantedTrack && manager.HasMusic)
        {
            if (manager.trackChanges.Count == 0)
                MusicSource.FadeTo(manager.musicVolume, FadeSeconds);
            return;
        }
        manager.wantedTrack = id;
        manager.isMusicHeld = false;
        MusicSource.FadeTo(0, TrackFadeOutSeconds, Ease.InQuad);
        manager.trackChanges.Enqueue(manager.After(FadeSeconds, () => manager.StartTrack(id, volume, loop)));
    }

    /// <summary>Stops the music, also a track that was about to begin.</summary>
    /// <param name="gently">Whether it leaves under what comes in its place, rather than at once.</param>
    public static void StopMusic(bool gently = false)
    {
        Instance.CancelTrackChanges();
        Instance.RecordHeardEntries();
        MusicSource.Stop(gently ? FadeSeconds : 0);
    }

    /// <summary>Plays or pauses the music, if it is switched on.</summary>
    public static void ChangeMusicState(bool isPlay)
    {
        Instance.isMusicHeld = !isPlay;
        if (!GetMusicSet())
            return;
        if (!isPlay)
            MusicSource.Pause();
        else if (MusicSource.IsPaused)
            MusicSource.Resume();
        else if (!MusicSource.IsPlaying)
            MusicSource.Play();
    }

    public static int GetSceneMusicIndex() => ClipTable.MusicOf(Scenes.Active.Name);

    public static void PlayCityBg(bool isPlay = true)
    {
        if (isPlay)
            LoopMusic(GetSceneMusicIndex());
    }

    public static void PlayGameSceneBg(bool isPlay = true)
    {
        if (isPlay)
            PlayMusic(GetSceneMusicIndex(), LevelMusicStartVolume, loop: true);
    }

    /// <summary>Lets the music sink into the background where play is over. <see cref="PlayGameSceneBg"/> brings it back.</summary>
    public static void LowerMusic()
    {
        Instance.returnToVolume?.Stop();
        MusicSource.FadeTo(BackgroundShare * Instance.musicVolume, LowerMusicSeconds);
    }

    /// <summary>Lets the music sink almost to silence under a fanfare, and come halfway back after it.</summary>
    public static void PlayGameSceneBgGradualoff(float time)
    {
        VoiceManager manager = Instance;
        MusicSource.FadeTo(DuckedMusicVolume, time);
        manager.returnToVolume?.Stop();
        manager.returnToVolume = manager.After(time, () => MusicSource.FadeTo(BackgroundShare * manager.musicVolume, time));
    }

    public static void PlaySlotGameBg(bool isPlay = true)
    {
        if (isPlay)
            LoopMusic(ClipTable.SlotMachineMusic);
    }

    public static void PlayFruitRunCompetitionBgMusic() => LoopMusic(ClipTable.FruitRunMusic);

    public static void PlayFruitRunResuitPanelBgMusic() => LoopMusic(ClipTable.FruitRunResultMusic);

    /// <summary>
    /// The scene is left for another, whose music begins out of the present one while it loads. Sounds end by themselves.
    /// </summary>
    public static void SwitchMusicFor(string scene)
    {
        StopLoops();

        // A new try begins at an entry too, though the last one's music still plays.
        if (SceneKinds.Of(scene) == SceneKind.Level)
            Instance.wantedTrack = NoTrack;
        LoopMusic(ClipTable.MusicOf(scene));
    }

    private void AddMusicSource() => musicSource = Node.Add<SoundSource>();

    private static void LoopMusic(int id) => PlayMusic(id, Instance.musicVolume, loop: true);

    private void StartTrack(int id, float volume, bool loop)
    {
        trackChanges.Dequeue();
        RecordHeardEntries();
        musicSource.Stop(OverlapSeconds);
        track = id;
        musicSource.Clip = GetAudioClip(id);
        musicSource.Loop = loop;

        // With another change on its way this track would only flare up for a moment.
        musicSource.Volume = trackChanges.Count == 0 ? volume : 0;
        if (trackChanges.Count == 0)
            musicSource.FadeTo(musicVolume, FadeSeconds);
        IReadOnlyList<double> entryTimes = musicSource.Clip?.Entries ?? [0];
        firstEntry = entries.Next(id, entryTimes.Count);
        musicSource.PlayFrom(entryTimes[firstEntry]);
        if (isMusicHeld)
            musicSource.Pause();
    }

    private void RecordHeardEntries()
    {
        if (musicSource.SecondsPlayed is not { } position || musicSource.Clip is not { } clip)
            return;
        int lastEntry = clip.Entries.Count(entry => entry <= position) - 1;
        entries.RecordHeard(track, clip.Entries.Count, firstEntry, lastEntry);
    }

    private void CancelTrackChanges()
    {
        returnToVolume?.Stop();
        while (trackChanges.TryDequeue(out Routine? change))
            change.Stop();
        wantedTrack = track;
    }
}
