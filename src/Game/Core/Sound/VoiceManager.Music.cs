using Harborbite.Engine.Audio;

namespace Harborbite.Core.Sound;

// The one music source and its changes of track.
public sealed partial class VoiceManager
{
    private const float TrackFadeSeconds = 0.5f;
    private const float LevelMusicStartVolume = 0.66f;
    private const float DuckedMusicVolume = 0.05f;

    private readonly Queue<Routine> trackChanges = [];

    /// <summary>By track, the second at which it was left.</summary>
    private readonly Dictionary<int, double> places = [];
    private int track;
    private SoundSource musicSource = null!;

    /// <summary>The music was paused since the last track was asked for, so a track that begins now waits too.</summary>
    private bool isMusicHeld;

    internal static SoundSource MusicSource => Instance.musicSource;

    /// <summary>Fades the music out, then starts the track at <paramref name="volume"/> and brings it to the music volume.</summary>
    public static void PlayMusic(int id, float volume, bool loop)
    {
        VoiceManager manager = Instance;
        if (!manager.musicState)
            return;
        manager.isMusicHeld = false;
        MusicSource.FadeTo(0, TrackFadeSeconds);
        manager.trackChanges.Enqueue(manager.After(TrackFadeSeconds, () => manager.StartTrack(id, volume, loop)));
    }

    /// <summary>Stops the music at once, also a track that was about to begin.</summary>
    public static void StopMusic()
    {
        Instance.CancelTrackChanges();
        Instance.RememberPlace();
        MusicSource.Stop();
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

    /// <summary>Lets the music sink into the background, under a fanfare.</summary>
    public static void PlayGameSceneBgGradualoff(float time) => MusicSource.FadeTo(DuckedMusicVolume, time);

    public static void PlaySlotGameBg(bool isPlay = true)
    {
        if (isPlay)
            LoopMusic(ClipTable.SlotMachineMusic);
    }

    public static void PlayFruitRunCompetitionBgMusic() => LoopMusic(ClipTable.FruitRunMusic);

    public static void PlayFruitRunResuitPanelBgMusic() => LoopMusic(ClipTable.FruitRunResultMusic);

    private static void LoopMusic(int id) => PlayMusic(id, Instance.musicVolume, loop: true);

    private void StartTrack(int id, float volume, bool loop)
    {
        trackChanges.Dequeue();
        RememberPlace();
        track = id;
        musicSource.Clip = GetAudioClip(id);
        musicSource.Loop = loop;

        // With another change on its way the fade-out goes on: this track would only flare up for a moment.
        if (trackChanges.Count == 0)
        {
            musicSource.Volume = volume;
            musicSource.FadeTo(musicVolume, TrackFadeSeconds);
        }
        musicSource.PlayFrom(NextEntry(id));
        if (isMusicHeld)
            musicSource.Pause();
    }

    private void RememberPlace()
    {
        if (musicSource.Place is { } place)
            places[track] = place;
    }

    /// <summary>A track goes on with the next entry after the place where it was left, so that no visit sounds like the last.</summary>
    private double NextEntry(int id) => musicSource.Clip is { Entries: var entries } && places.TryGetValue(id, out double place)
        ? entries.FirstOrDefault(entry => entry > place)
        : 0;

    private void CancelTrackChanges()
    {
        while (trackChanges.TryDequeue(out Routine? change))
            change.Stop();
    }
}
