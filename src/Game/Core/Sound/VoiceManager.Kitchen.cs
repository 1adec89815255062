/*
 * Maps cooking, serving and customers' voices to clip numbers for the shared play calls of this
 * partial class. Kitchen sounds have fixed numbers, while those of combos and customers are worked
 * out from a base. Customer clips are not in audioPathDict from the start: the first
 * PlayCustomerSound adds them from CustomerSoundInfoTable, and customerSoundIsInit keeps that from
 * happening again. Looping sounds last until the same method is called with false.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Core.Sound;

// Cooking, serving and the customers. The numbers are those of the ClipTable; false stops the sound.
public sealed partial class VoiceManager
{
    /// <summary>
    /// GetComboAudioIndex adds an offset to this, so the clips for longer combos have to follow it
    /// in the ClipTable without a gap.
    /// </summary>
    private const int FirstCombo = 1015;
    /// <summary>
    /// The highest count with an offset of its own; longer combos fall back to FirstCombo.
    /// </summary>
    private const int LongestCombo = 9;
    /// <summary>
    /// Start of the customers' range, well above the four-digit numbers of the other sounds here.
    /// </summary>
    private const int FirstVoice = 10000;
    /// <summary>
    /// Room for each voice's states. An ECustomerSoundState value of 10 or more would run into the
    /// numbers of the next voice.
    /// </summary>
    private const int IdsPerVoice = 10;

    /// <summary>
    /// Set by the first PlayCustomerSound and not cleared here.
    /// </summary>
    private bool customerSoundIsInit;

    public static void PlayBlender(bool isPlay = true) => CommonPlaySound(1003, isPlay);

    public static void PlaySteamOven(bool isPlay = true) => CommonPlaySound(1056, isPlay);

    public static void PlayMealBurnt(bool isPlay = true) => CommonPlaySound(1053, isPlay);

    public static void PlayNoodleInPot(bool isPlay = true) => CommonPlaySound(1087, isPlay);

    public static void PlayIceCreamDoorSoundt(bool isPlay = true) => CommonPlaySound(1088, isPlay);

    public static void PlayPay(bool isPlay = true) => CommonPlaySound(1042, isPlay);

    public static void PlayMachineDoorSound(bool isPlay = true) => CommonPlaySound(1089, isPlay);

    /// <summary>
    /// The same number as PlayFriedChickenNuggets, so a stop through either is meant for the same
    /// sound.
    /// </summary>
    public static void PlayFried(bool isPlay = true) => CommonPlaySound(1034, isPlay);

    public static void PlayCutFruitOnce(bool isPlay = true) => CommonPlaySound(1090, isPlay);

    public static void PlayStirSound(bool isPlay = true) => CommonPlaySound(1072, isPlay);

    public static void PlayTrashThrow(bool isPlay = true) => CommonPlaySound(1074, isPlay);

    public static void PlayMakeRice(bool isPlay = true) => CommonPlaySound(1091, isPlay);

    public static void PlayCutFruitSound(bool isPlay = true) => CommonPlaySound(1026, isPlay);

    public static void PlayTrainWarning(bool isPlay = true) => CommonPlaySound(1094, isPlay);

    public static void PlayServingSound(bool isPlay = true) => CommonPlaySound(1066, isPlay);

    public static void PlayShousi(bool isPlay = true) => CommonPlaySound(1095, isPlay);

    public static void PlayShala(bool isPlay = true) => CommonPlaySound(1096, isPlay);

    public static void FoodHaveWaterSound(bool isPlay = true) => CommonPlaySound(1048, isPlay);

    public static void PlayRiceBurn(bool isPlay = true) => CommonPlaySound(1097, isPlay);

    public static void PlayFoodComplete(bool isPlay = true) => CommonPlaySound(1032, isPlay);

    public static void FoodCrackSound(bool isPlay = true) => CommonPlaySound(1033, isPlay);

    public static void PlayBBQ(bool isPlay = true) => CommonPlaySound(1098, isPlay);

    public static void PlayFriedChickenNuggets(bool isPlay = true) => CommonPlaySound(1034, isPlay);

    public static void PlayFryingPanSound(bool isPlay = true) => CommonPlaySound(1035, isPlay);

    public static void PlayPutBreadSound(bool isPlay = true) => CommonPlaySound(1059, isPlay);

    public static void PlayUsePropCandy(bool isPlay = true) => CommonPlaySound(1078, isPlay);

    public static void PlayBakedSound(bool isPlay = true) => CommonPlaySound(1002, isPlay);

    /// <summary>Silent: cups are tapped too often to bear a sound.</summary>
    public static void PlayTouchCup(bool isPlay = true)
    {
    }

    /// <summary>
    /// Loops until it is called with false, like the two machines and the noodle soup below.
    /// </summary>
    public static void PlayPourWater(bool isPlay = true) => PlayOrStop(1057, isPlay, isLoop: true, volume: 1);

    public static void PlayColaMachine(bool isPlay = true) => PlayOrStop(1013, isPlay, isLoop: true, volume: 1);

    public static void PlayCoffeeMachine(bool isPlay = true) => PlayOrStop(1012, isPlay, isLoop: true, volume: 1);

    public static void PlayMakeNoodle_Soup(bool isPlay = true) => PlayOrStop(1085, isPlay, isLoop: true, volume: 0.5f);

    /// <summary>A fire that already burns only changes its volume.</summary>
    public static void PlayFireWood(bool isPlay, float value) => PlayOrStop(1086, isPlay, isLoop: true, value, replay: false);

    /// <summary>
    /// With isLoop set, the caller has to end it by a call with isPlay false.
    /// </summary>
    public static void PlayPourSoup(bool isPlay, bool isLoop) => CommonPlaySound(1092, isPlay, isLoop);

    /// <summary>
    /// Played once, not looped; the caller sets the time for the fade.
    /// </summary>
    public static void PlayDriveTrain(bool isPlay, float durationTime) => CommonPlaySoundFadeOff(1093, isPlay, false, durationTime);

    /// <summary>
    /// Stopping needs the same count as starting, because the count selects the number.
    /// </summary>
    public static void PlayComboSound(int count, bool isPlay = true) => CommonPlaySound(GetComboAudioIndex(count), isPlay);

    /// <summary>
    /// A count of 2 gives 1016 and 5 gives 1019. Counts outside 2 to LongestCombo, such as 1, 0 or
    /// 10, give 1015.
    /// </summary>
    public static int GetComboAudioIndex(int value) => FirstCombo + (value is >= 2 and <= LongestCombo ? value - 1 : 0);

    public static void PlayProductSound(ProductSoundType soundType)
    {
        // A type without a case is silent, so a new ProductSoundType has to be added here to be
        // heard.
        switch (soundType)
        {
            case ProductSoundType.PutBread:
                PlayPutBreadSound();
                break;
            case ProductSoundType.HaveWater:
                FoodHaveWaterSound();
                break;
            case ProductSoundType.FoodCrack:
                FoodCrackSound();
                break;
        }
    }

    /// <summary>
    /// The number is made of voice and state: voice 7 with AngryLeave, which is 3, gives 10000 + 70
    /// + 3 = 10073. CustomerSoundInfoTable has to enter its clips under numbers of the same make.
    /// </summary>
    public static void PlayCustomerSound(int customerSoundId, ECustomerSoundState customerSoundState, bool isPlay = true)
    {
        // Has to come before the play call, since it puts the customers' clips into audioPathDict.
        Instance.CheckCustomerSoundPathInit();
        CommonPlaySound(FirstVoice + IdsPerVoice * customerSoundId + (int)customerSoundState, isPlay);
    }

    private void CheckCustomerSoundPathInit()
    {
        if (customerSoundIsInit)
            return;
        // Set before the table is read, so the attempt is made once: if Data returns null, nothing
        // is added and later calls do not ask again.
        customerSoundIsInit = true;
        CDManager.Data<CustomerSoundInfoTable>()?.AddCustomerSound(audioPathDict);
    }
}
