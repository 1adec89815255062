/*
 * Maps moments of the interface to clip numbers and passes them to the shared play calls elsewhere
 * in this partial class. The methods are static, and what has to last between calls lies on
 * Instance. That is only the count of landed icons, which PlayGoldDiamonFlyFewSound raises and
 * resets. PlayLuckyWheelBgm also acts on the music, so a call with true has to be followed by one
 * with false to bring the scene's track back.
 */
namespace Harborbite.Core.Sound;

// Buttons, panels, rewards and games of luck. The numbers are those of the ClipTable; false stops the sound.
public sealed partial class VoiceManager
{
    /// <summary>
    /// Used by both the swarm of icons and PlayTicketVoice, so stopping the swarm's sound addresses
    /// the ticket's as well.
    /// </summary>
    private const int FewCoinsSound = 1043;

    /// <summary>
    /// Icons landed since the last call with false. Only whether it is odd or even matters.
    /// </summary>
    private int voiceCount;

    public static void PlayTouch(bool isPlay = true) => CommonPlaySound(1007, isPlay);

    public static void PlayOpenDialogSpecial(bool isPlay = true) => CommonPlaySound(1011, isPlay);

    public static void PlayCloseDialog(bool isPlay = true) => CommonPlaySound(1010, isPlay);

    public static void PlayTurnOver(bool isPlay = true) => CommonPlaySound(1075, isPlay);

    public static void PlayOpenMenu(bool isPlay = true) => CommonPlaySound(1055, isPlay);

    public static void PlayUpdateSound(bool isPlay = true) => CommonPlaySound(1077, isPlay);

    public static void PlayRemaindSound(bool isPlay = true) => CommonPlaySound(1061, isPlay);

    public static void PlayGameWin(bool isPlay = true) => CommonPlaySound(1079, isPlay);

    public static void PlayGameLoss(bool isPlay = true) => CommonPlaySound(1030, isPlay);

    public static void PlayEarnReward(bool isPlay = true) => CommonPlaySound(1029, isPlay);

    public static void WinRibbonVoice(bool isPlay = true) => CommonPlaySound(1083, isPlay);

    public static void ConnonGunVoice(bool isPlay = true) => CommonPlaySound(1023, isPlay);

    public static void PlayGetAchiveSound(bool isPlay = true) => CommonPlaySound(1037, isPlay);

    public static void PlayGetTicketSound(bool isPlay = true) => CommonPlaySound(1041, isPlay);

    public static void PlayGetKeySound(bool isPlay = true) => CommonPlaySound(1038, isPlay);

    public static void PlaySingleHandClap(bool isPlay = true) => CommonPlaySound(1047, isPlay);

    public static void PlayJumpBoxSound(bool isPlay = true) => CommonPlaySound(1111, isPlay);

    public static void PlayTopRankItemMoveDown(bool isPlay = true) => CommonPlaySound(1099, isPlay);

    public static void PlayGoldenHatGetScoreSound(bool isPlay = true) => CommonPlaySound(1105, isPlay);

    public static void PlayPullRodSound(bool isPlay = true) => CommonPlaySound(1058, isPlay);

    public static void PlaySlotMachineVoice(bool isPlay = true) => CommonPlaySound(1070, isPlay);

    public static void PlayLuckyWheelGetReward(bool isPlay = true) => CommonPlaySound(1101, isPlay);

    public static void PlayLuckyWheelSpinReplace(bool isPlay = true) => CommonPlaySound(1102, isPlay);

    public static void PlayLuckyWheelLightKaKaKa(bool isPlay = true) => CommonPlaySound(1103, isPlay);

    /// <summary>Panels open in silence unless they ask for <see cref="PlayOpenDialogSpecial"/>.</summary>
    public static void PlayOpenDialog(bool isPlay = true)
    {
    }

    /// <summary>Silent: the lever's sound is <see cref="PlayPullRodSound"/>.</summary>
    public static void PlaySlotPull(bool isPlay = true)
    {
    }

    /// <summary>Applause: brief for 1, long for any other number.</summary>
    public static void PlaySingleHandClapIdx(int idx, bool isPlay = true) => CommonPlaySound(idx == 1 ? 1045 : 1046, isPlay);

    /// <summary>For a swarm of icons that land one by one: only every second one sounds.</summary>
    public static void PlayGoldDiamonFlyFewSound(bool isPlay = true)
    {
        // Counts before the test below, so the first icon is number 1 and sounds: of four icons
        // the first and third are heard. False sets it to 0, so the next swarm begins with a sound
        // again.
        Instance.voiceCount = isPlay ? Instance.voiceCount + 1 : 0;
        // A stop passes whatever the count is; only starts are thinned out.
        if (!isPlay || Instance.voiceCount % 2 == 1)
            CommonPlaySound(FewCoinsSound, isPlay);
    }

    /// <summary>
    /// Not counted: each call is passed on.
    /// </summary>
    public static void PlayGoldDiamonFlyMoreSound(bool isPlay = true) => PlayOrStop(1044, isPlay, isLoop: false, volume: 1);

    /// <summary>
    /// Leaves voiceCount alone, so a ticket does not shift which icons of a swarm are heard.
    /// </summary>
    public static void PlayTicketVoice() => CommonPlaySound(FewCoinsSound, true);

    /// <summary>
    /// Loops until it is called with false.
    /// </summary>
    public static void PlayLuckyWheelGetJackPot(bool isPlay = true) => CommonPlaySound(1104, isPlay, isLoop: true);

    /// <summary>The wheel's tune takes the music's place while it turns.</summary>
    public static void PlayLuckyWheelBgm(bool isPlay = true)
    {
        // Loops too, so the wheel has to call with false once it stands still.
        CommonPlaySound(1100, isPlay, isLoop: true);
        // Called without gently, StopMusic ends the music with no fade and cancels track changes
        // that still wait. PlayGameSceneBg then starts the active scene's track, provided music is
        // switched on.
        if (isPlay)
            StopMusic();
        else
            PlayGameSceneBg();
    }
}
