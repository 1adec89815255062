/*
 * Ties moments on the maps, at sea and on the yacht to fixed clip numbers, so that callers need
 * not know them. Each one-shot method hands its number to CommonPlaySound, which plays the clip
 * from its beginning or stops it. The surf clips are picked by name instead, and are stopped
 * together.
 */
namespace Harborbite.Core.Sound;

// The maps, the sea and the yacht. The numbers are those of the ClipTable; false stops the sound.
public sealed partial class VoiceManager
{
    /// <summary>
    /// The surf numbers must stay consecutive: the second clip is reached as FirstWave + 1, and
    /// stopping walks the whole range.
    /// </summary>
    private const int FirstWave = 1080;
    private const int LastWave = 1082;

    public static void PlayBuildingSound(bool isPlay = true) => CommonPlaySound(1006, isPlay);

    public static void PlayUnlockBuildSound(bool isPlay = true) => CommonPlaySound(1076, isPlay);

    public static void PlayLevelBtnFlySound(bool isPlay = true) => CommonPlaySound(1051, isPlay);

    public static void PlayFireworksSound(bool isPlay = true) => CommonPlaySound(1031, isPlay);

    public static void PlayCar(bool isPlay = true) => CommonPlaySound(1008, isPlay);

    public static void PlayShipHomeMoveSound(bool isPlay = true) => CommonPlaySound(1067, isPlay);

    public static void PlayJumpYacht(bool isPlay = true) => CommonPlaySound(1050, isPlay);

    public static void PlayHomeItemClick(bool isPlay = true) => CommonPlaySound(1049, isPlay);

    public static void PlayReplaceSkin(bool isPlay = true) => CommonPlaySound(1062, isPlay);

    public static void PlayFurnitureReplace(bool isPlay = true) => CommonPlaySound(1036, isPlay);

    /// <summary>
    /// A name that matches neither case, even a misspelt one, plays 1082.
    /// </summary>
    public static void PlayWaveAndBird(string soundName) =>
        CommonPlaySound(soundName switch { "WaveAndBird1" => FirstWave, "WaveAndBird2" => FirstWave + 1, _ => LastWave }, true);

    public static void StopAllWaveAndBire()
    {
        // StopAudio passes over a number that is not playing, so the whole range can be tried.
        for (int id = FirstWave; id <= LastWave; id++)
            StopAudio(id);
    }
}
