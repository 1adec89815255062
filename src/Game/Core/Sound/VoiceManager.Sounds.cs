using Harborbite.Engine.Audio;

namespace Harborbite.Core.Sound;

// The pool of sound sources: one for each number that sounds.
public sealed partial class VoiceManager
{
    /// <summary>As a volume: the player's sound volume.</summary>
    public const float PlayersVolume = -1;

    /// <summary>The most idle sources that are kept.</summary>
    private const int PoolCount = 3;

    private readonly Queue<SoundSource> idleSources = [];
    private readonly Dictionary<int, SoundSource> busySources = [];

    /// <summary>Plays one of the <see cref="SoundIds"/>. One that already plays only takes the new volume and looping.</summary>
    /// <param name="replay">Whether one that already plays also begins anew.</param>
    /// <param name="action">Runs when the sound has stopped; it is dropped if the sound was playing already.</param>
    /// <param name="delay">Seconds for which it lets others go first.</param>
    /// <param name="from">What sounds: it is heard from where it is seen. Without it the sound comes from the middle.</param>
    public static void PlaySound(
        int id, bool isLoop = false, float volume = PlayersVolume, bool replay = true, Action? action = null, float delay = 0,
        Node? from = null)
    {
        VoiceManager manager = Instance;
        if (!manager.soundState)
            return;
        SoundSource? registered = GetAudioSourceByIndex(id);
        SoundSource source = registered ?? manager.TakeSource(id);
        source.Volume = volume == PlayersVolume ? manager.soundVolume : volume;
        source.Loop = isLoop;
        source.SetOrigin(from);
        bool startsNow = registered is null || (!source.IsPaused && (replay || !source.IsPlaying));
        if (startsNow)
            source.PlayFrom(-delay);
        if (registered is null)
            manager.Run(manager.RecycleWhenOver(id, source, action));
    }

    /// <summary>Plays the sound from its beginning at the player's volume (true), or stops it (false).</summary>
    public static void CommonPlaySound(int index, bool isPlay, bool isLoop = false, Node? from = null) =>
        PlayOrStop(index, isPlay, isLoop, from: from);

    /// <summary>As <see cref="CommonPlaySound"/>, but it stops with a fade.</summary>
    public static void CommonPlaySoundFadeOff(int index, bool isPlay, bool isLoop, float duration)
    {
        if (isPlay)
            PlaySound(index, isLoop);
        else
            StopAudioForGradual(index, duration);
    }

    /// <summary>Plays a sound once, past the pool and the switch. The picture is flat, so it sounds the same from every place.</summary>
    public static void Play3dSound(int id, Vector2 position)
    {
        if (Instance.GetAudioClip(id) is { } clip)
            Session.Get<Mixer>().PlayOnce(clip);
    }

    public static SoundSource? GetAudioSourceByIndex(int key) => Instance.busySources.GetValueOrDefault(key);

    public static void StopAudio(int id)
    {
        if (GetAudioSourceByIndex(id) is { IsPlaying: true } source)
            source.Stop();
    }

    public static void StopAudioForGradual(int id, float time)
    {
        if (GetAudioSourceByIndex(id) is not { IsPlaying: true } source)
            return;
        source.FadeTo(0, time);
        Instance.After(time, () => StopSoundByIndex(id));
    }

    public static void StopSoundByIndex(int key) => GetAudioSourceByIndex(key)?.Stop();

    public static void StopAllSound()
    {
        foreach (int id in Instance.busySources.Keys)
            StopAudio(id);
    }

    /// <summary>Loops leave; all else that sounds plays to its own end.</summary>
    public static void StopLoops()
    {
        foreach (SoundSource source in Instance.busySources.Values.Where(source => source.Loop))
            source.Stop(FadeSeconds);
    }

    internal static void PlayOrStop(
        int id, bool isPlay, bool isLoop = false, float volume = PlayersVolume, bool replay = true, float delay = 0,
        Node? from = null)
    {
        if (isPlay)
            PlaySound(id, isLoop, volume, replay, delay: delay, from: from);
        else
            StopAudio(id);
    }

    private SoundSource TakeSource(int id)
    {
        SoundSource source = idleSources.TryDequeue(out SoundSource? idle) ? idle : Node.Add<SoundSource>();
        source.Clip = GetAudioClip(id);
        busySources[id] = source;
        return source;
    }

    private IEnumerator<Wait> RecycleWhenOver(int id, SoundSource source, Action? action)
    {
        do
            yield return Wait.Frame;
        while (source.IsPlaying);

        // A fade that outlasts the clip must not reach the next sound on this source.
        source.Stop();
        busySources.Remove(id);
        if (idleSources.Count < PoolCount)
            idleSources.Enqueue(source);
        else
            source.Remove();
        action?.Invoke();
    }
}
