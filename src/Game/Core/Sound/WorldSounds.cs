/*
 * Offers the sounds of the world as static members on VoiceManager, with their numbers taken from
 * SoundIds. The static using brings CommonPlaySound and StopAudio into scope, and these do the
 * work through the manager's pool of sources. One-shot methods pass their flag straight on, while
 * the surf is chosen by name and stopped as a group.
 */
using static Harborbite.Core.Sound.VoiceManager;

namespace Harborbite.Core.Sound;

/// <summary>The maps, the sea and the yacht. False stops the sound.</summary>
public static class WorldSounds
{
    /// <summary>
    /// StopAllWaveAndBire counts from the first to the last, so the ids of the surf clips must stay
    /// consecutive in SoundIds.
    /// </summary>
    private const int FirstWave = SoundIds.WaveAndBird1;
    private const int LastWave = SoundIds.WaveAndBird3;

    /// <summary>
    /// The receiver has no name, so the members belong to the type and need no instance.
    /// </summary>
    extension(VoiceManager)
    {
        public static void PlayBuildingSound(bool isPlay = true) => CommonPlaySound(SoundIds.BuildingSound, isPlay);

        public static void PlayUnlockBuildSound(bool isPlay = true) => CommonPlaySound(SoundIds.UnlockBuildLightSound, isPlay);

        public static void PlayLevelBtnFlySound(bool isPlay = true) => CommonPlaySound(SoundIds.LevelBtnFlySound, isPlay);

        public static void PlayFireworksSound(bool isPlay = true) => CommonPlaySound(SoundIds.FireworksSound, isPlay);

        public static void PlayCar(bool isPlay = true) => CommonPlaySound(SoundIds.Car, isPlay);

        public static void PlayShipHomeMoveSound(bool isPlay = true) => CommonPlaySound(SoundIds.ShipHomeMove, isPlay);

        public static void PlayJumpYacht(bool isPlay = true) => CommonPlaySound(SoundIds.JumpYacht, isPlay);

        public static void PlayHomeItemClick(bool isPlay = true) => CommonPlaySound(SoundIds.HomeItemClick, isPlay);

        public static void PlayReplaceSkin(bool isPlay = true) => CommonPlaySound(SoundIds.ReplaceSkin, isPlay);

        public static void PlayFurnitureReplace(bool isPlay = true) => CommonPlaySound(SoundIds.FurnitureReplace, isPlay);

        public static void PlayWaveAndBird(string soundName)
        {
            // An unknown name falls through to the third clip rather than to silence.
            int id = soundName switch
            {
                "WaveAndBird1" => FirstWave,
                "WaveAndBird2" => FirstWave + 1,
                _ => LastWave,
            };
            // Only true is passed here; the surf is stopped through StopAllWaveAndBire.
            CommonPlaySound(id, true);
        }

        public static void StopAllWaveAndBire()
        {
            for (int id = FirstWave; id <= LastWave; id++)
                StopAudio(id);
        }
    }
}
