/*
 * Ties moments of the interface to ids in SoundIds and passes them to the shared calls of
 * VoiceManager, so that a caller names the event and not the clip. The methods are static
 * extension members: they are called on the type, as in VoiceManager.PlayTouch(), and the static
 * using lets their bodies reach CommonPlaySound, PlayOrStop and StopMusic unqualified. Two of them
 * do more than forward an id. PlayGoldDiamonFlyFewSound keeps a count between calls and needs a
 * call with false to begin afresh, and PlayLuckyWheelBgm also stops the music and asks for it
 * again, so its calls belong in pairs.
 */
using static Harborbite.Core.Sound.VoiceManager;

namespace Harborbite.Core.Sound;

/// <summary>Buttons, panels, rewards and games of luck. False stops the sound.</summary>
public static class InterfaceSounds
{
    /// <summary>
    /// Icons landed since the last call with false. There is one count for whoever calls, so two
    /// swarms at the same time share it and take turns.
    /// </summary>
    private static readonly PerStart<int> flownIcons = new();

    /// <summary>
    /// The receiver has no name because only static members are added; a method that needed an
    /// instance would have to take it from VoiceManager.Instance.
    /// </summary>
    extension(VoiceManager)
    {
        public static void PlayTouch(bool isPlay = true) => CommonPlaySound(SoundIds.Button, isPlay);

        // Goes by the id CloseDialog although it is heard on opening, while PlayCloseDialog uses
        // Closebutton. To change a clip, follow the id and not the method's name.
        public static void PlayOpenDialogSpecial(bool isPlay = true) => CommonPlaySound(SoundIds.CloseDialog, isPlay);

        public static void PlayCloseDialog(bool isPlay = true) => CommonPlaySound(SoundIds.Closebutton, isPlay);

        public static void PlayTurnOver(bool isPlay = true) => CommonPlaySound(SoundIds.TurnOver, isPlay);

        public static void PlayOpenMenu(bool isPlay = true) => CommonPlaySound(SoundIds.OpenMenu, isPlay);

        public static void PlayUpdateSound(bool isPlay = true) => CommonPlaySound(SoundIds.UpdateSound, isPlay);

        public static void PlayRemaindSound(bool isPlay = true) => CommonPlaySound(SoundIds.ReminderSound, isPlay);

        public static void PlayGameWin(bool isPlay = true) => CommonPlaySound(SoundIds.Victory, isPlay);

        // Takes no switch, so a caller can start this sound here but not stop it.
        public static void PlayTimeIsUp() => CommonPlaySound(SoundIds.TimeIsUp, true);

        public static void PlayGameLoss(bool isPlay = true) => CommonPlaySound(SoundIds.Failure, isPlay);

        public static void PlayEarnReward(bool isPlay = true) => CommonPlaySound(SoundIds.EarnRewards, isPlay);

        public static void WinRibbonVoice(bool isPlay = true) => CommonPlaySound(SoundIds.WinRibbon, isPlay);

        public static void ConnonGunVoice(bool isPlay = true) => CommonPlaySound(SoundIds.ConnonGun, isPlay);

        public static void PlayPiggyBank(bool isPlay = true) => CommonPlaySound(SoundIds.PiggyBank, isPlay);

        public static void PlayGetAchiveSound(bool isPlay = true) => CommonPlaySound(SoundIds.GetAchieve, isPlay);

        public static void PlayGetTicketSound(bool isPlay = true) => CommonPlaySound(SoundIds.GetTicktSound, isPlay);

        public static void PlayGetKeySound(bool isPlay = true) => CommonPlaySound(SoundIds.GetKeySound, isPlay);

        public static void PlayGetStarSound() => CommonPlaySound(SoundIds.GetStar, true);

        public static void PlaySingleHandClap(bool isPlay = true) => CommonPlaySound(SoundIds.HandClapSignleSound, isPlay);

        public static void PlayJumpBoxSound(bool isPlay = true) => CommonPlaySound(SoundIds.JumpBox, isPlay);

        public static void PlayTopRankItemMoveDown(bool isPlay = true) => CommonPlaySound(SoundIds.TopRankMoveDown, isPlay);

        public static void PlayGoldenHatGetScoreSound(bool isPlay = true) => CommonPlaySound(SoundIds.GoldenHatGetScore, isPlay);

        public static void PlayPullRodSound(bool isPlay = true) => CommonPlaySound(SoundIds.PullRodSound, isPlay);

        public static void PlaySlotMachineVoice(bool isPlay = true) => CommonPlaySound(SoundIds.SlotMachineVoice, isPlay);

        public static void PlayLuckyWheelGetReward(bool isPlay = true) => CommonPlaySound(SoundIds.LuckyWheelGetReward, isPlay);

        public static void PlayLuckyWheelSpinReplace(bool isPlay = true) => CommonPlaySound(SoundIds.LuckyWheelSpinReplace, isPlay);

        public static void PlayLuckyWheelLightKaKaKa(bool isPlay = true) => CommonPlaySound(SoundIds.LuckyWheelKAKAKA, isPlay);

        /// <summary>Panels open in silence unless they ask for <see cref="PlayOpenDialogSpecial"/>.</summary>
        public static void PlayOpenDialog(bool isPlay = true)
        {
        }

        /// <summary>Silent: the lever's sound is <see cref="PlayPullRodSound"/>.</summary>
        public static void PlaySlotPull(bool isPlay = true)
        {
        }

        /// <summary>Applause: brief for 1, long for any other number.</summary>
        public static void PlaySingleHandClapIdx(int idx, bool isPlay = true) =>
            CommonPlaySound(idx == 1 ? SoundIds.Guzhang1 : SoundIds.Guzhang2, isPlay);

        /// <summary>For a swarm of icons that land one by one: only every second one sounds.</summary>
        public static void PlayGoldDiamonFlyFewSound(bool isPlay = true)
        {
            // The end of a swarm. Without the reset the next one would depend on how many icons
            // came before: after three, its first icon would be number four and silent.
            if (!isPlay)
            {
                flownIcons.Value = 0;
                // PlayTicketVoice plays under the same id, so this stop is meant for its sound
                // too.
                StopAudio(SoundIds.GoldFlyFewSound);
                return;
            }
            // Counted before the test, so the first icon is number 1 and sounds. Of five icons the
            // first, third and fifth are heard, the second and fourth are not.
            flownIcons.Value++;
            if (flownIcons.Value % 2 == 1)
                CommonPlaySound(SoundIds.GoldFlyFewSound, true);
        }

        // Keeps no count: each call is passed on, unlike those of PlayGoldDiamonFlyFewSound.
        public static void PlayGoldDiamonFlyMoreSound(bool isPlay = true) =>
            PlayOrStop(SoundIds.GoldFlyMoreSound, isPlay, isLoop: false, volume: 1);

        // Borrows the swarm's clip but leaves flownIcons alone, so a ticket that arrives amid a
        // swarm does not change which icons sound.
        public static void PlayTicketVoice() => CommonPlaySound(SoundIds.GoldFlyFewSound, true);

        // Loops, so whoever starts it has to call again with false.
        public static void PlayLuckyWheelGetJackPot(bool isPlay = true) =>
            CommonPlaySound(SoundIds.LuckyWheelGetJackPot, isPlay, isLoop: true);

        /// <summary>The wheel's tune takes the music's place while it turns.</summary>
        public static void PlayLuckyWheelBgm(bool isPlay = true)
        {
            // Given the same half second in which the gently stopped music leaves.
            CommonPlaySoundFadeOff(SoundIds.LuckyWheelBgm, isPlay, isLoop: true, FadeSeconds);
            // StopMusic also cancels track changes still waiting in the queue, so none of them
            // breaks in over the tune. Afterwards PlayGameSceneBg asks for the active scene's
            // track, which does nothing while the player has music switched off.
            if (isPlay)
                StopMusic(gently: true);
            else
                PlayGameSceneBg();
        }
    }
}
