using Harborbite.Engine.Audio;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;

namespace Harborbite.Core.Sound;

/// <summary>
/// The game's one player of music and sounds, with the player's switches and volumes. It outlives every scene,
/// and makes its own object if no scene has brought one.
/// </summary>
public sealed partial class VoiceManager : Component
{
    private const string MusicVolumePrefs = "MusicVolume";
    private const string SoundVolumePrefs = "SoundVolume";

    private static readonly PerStart<VoiceManager?> instance = new();

    private readonly Dictionary<int, string> audioPathDict = new(ClipTable.Paths);
    private readonly Dictionary<int, SoundClip?> audioClipDict = [];
    private Action<bool>? musicPlayCtrl;
    private Action<bool>? soundPlayCtrl;
    private float musicVolume;
    private float soundVolume;
    private bool musicState = true;
    private bool soundState = true;
    private bool allSoundPause;

    /// <summary>Raised with the new state of the music switch.</summary>
    public static event Action<bool>? MusicPlayCtrl
    {
        add => Instance.musicPlayCtrl += value;
        remove => instance.Value?.musicPlayCtrl -= value;
    }

    /// <summary>Raised with the new state of the sound switch.</summary>
    public static event Action<bool>? SoundPlayCtrl
    {
        add => Instance.soundPlayCtrl += value;
        remove => instance.Value?.soundPlayCtrl -= value;
    }

    private static VoiceManager Instance => instance.Value.Alive() ?? new Node(nameof(VoiceManager)).Add<VoiceManager>();

    public static bool GetMusicSet() => Instance.musicState;

    /// <summary>Whether sounds are on. Whoever plays a source of their own asks this first.</summary>
    public static bool GetSoundSet() => Instance.soundState;

    /// <summary>Whether an advertisement has asked for quiet; ambient sounds skip their turn meanwhile.</summary>
    public static bool CheckSoundPause() => Instance.allSoundPause;

    /// <summary>
    /// Sets the music switch. On starts the scene's music; off stops what plays, at once with <paramref name="changeSound"/>.
    /// </summary>
    public static void ChangeMusicSet(bool state, bool changeSound)
    {
        Instance.musicState = state;
        if (state)
            PlayGameSceneBg();
        else
            StopMusic(gently: !changeSound);
        Instance.musicPlayCtrl?.Invoke(state);
    }

    /// <summary>Sets the sound switch. Off stops what plays only with <paramref name="changeSound"/>.</summary>
    public static void ChangeSoundSet(bool state, bool changeSound)
    {
        Instance.soundState = state;
        if (changeSound && !state)
            StopAllSound();
        Instance.soundPlayCtrl?.Invoke(state);
    }

    /// <summary>Turns both switches off without telling anyone.</summary>
    public static void InitAudioState()
    {
        Instance.musicState = false;
        Instance.soundState = false;
    }

    public static void ChangeMusicVolume(float volume)
    {
        Instance.musicVolume = volume;
        MusicSource.Volume = volume;
        StoredSettings.SetFloat(MusicVolumePrefs, volume);
    }

    public static void ChangeSoundVolume(float volume)
    {
        Instance.soundVolume = volume;
        foreach (SoundSource source in Instance.busySources.Values.Concat(Instance.idleSources))
            source.Volume = volume;
        StoredSettings.SetFloat(SoundVolumePrefs, volume);
    }

    /// <summary>Asks for quiet while an advertisement shows (false), and ends it (true).</summary>
    public static void ChangeAllSoundState(bool isPlay)
    {
        Instance.allSoundPause = !isPlay;
        ChangeMusicState(isPlay);
    }

    public static void StopAll()
    {
        StopAllSound();
        StopMusic();
    }

    protected override void Created()
    {
        if (instance.Value.IsAlive())
        {
            Node.Destroy();
            return;
        }
        instance.Value = this;
        Node.MakePersistent();
        AddMusicSource();
        musicVolume = StoredSettings.GetFloat(MusicVolumePrefs, 1);
        soundVolume = StoredSettings.GetFloat(SoundVolumePrefs, 1);
    }

    private SoundClip? GetAudioClip(int id)
    {
        if (audioClipDict.TryGetValue(id, out SoundClip? clip))
            return clip;
        if (!audioPathDict.TryGetValue(id, out string? path))
        {
            Log.Error($"There is no sound {id}.");
            return null;
        }
        clip = Assets.Load<SoundClip>(path);

        // Music is large, and has to go when its scene is left.
        if (!path.StartsWith(ClipTable.MusicFolder))
            audioClipDict[id] = clip;
        return clip;
    }
}
