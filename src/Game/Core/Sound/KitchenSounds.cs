/*
 * Ties events of cooking and serving to ids in SoundIds and passes them to VoiceManager, on which
 * the methods are called as static extension members. Single sounds go through CommonPlaySound;
 * PlayOrStop is used where a delay, a volume or the replay switch has to be set. Machines and
 * pouring run as loops, so they last until the same method is called with false. Two methods
 * choose among sounds: PlayComboSound by the length of the combo, through GetComboAudioIndex, and
 * PlayProductSound by the kind of product. No state is kept here between calls.
 */
using static Harborbite.Core.Sound.VoiceManager;

namespace Harborbite.Core.Sound;

/// <summary>Cooking and serving. False stops the sound. What has a place in the kitchen is heard from there.</summary>
public static class KitchenSounds
{
    /// <summary>
    /// The base to which GetComboAudioIndex adds an offset, so the combo ids in SoundIds have to
    /// follow one another without a gap, in the order of the counts.
    /// </summary>
    private const int FirstCombo = SoundIds.Combo1;
    /// <summary>
    /// The highest count with an offset of its own. Raising it requires a fitting clip under the
    /// next id.
    /// </summary>
    private const int MaxCombo = 9;

    // A dish that is served brings coins and a chime in the same frame, and then a contented voice. One after the other they are clear.
    private const float CoinsDelay = 0.08f;
    /// <summary>
    /// Lies between CoinsDelay, 0.08, and the customers' SpeechDelay, 0.24, so that coins, chime
    /// and voice follow in that order. Changing one of the three means checking it against the
    /// other two.
    /// </summary>
    private const float ComboDelay = 0.15f;

    /// <summary>
    /// Methods in this block that take a node pass it on by name as from. Those without that
    /// parameter give a caller no way to say where the sound comes from.
    /// </summary>
    extension(VoiceManager)
    {
        public static void PlayBlender(bool isPlay = true) => CommonPlaySound(SoundIds.BlenderSound, isPlay);

        public static void PlaySteamOven(bool isPlay = true) => CommonPlaySound(SoundIds.OvenSound, isPlay);

        public static void PlayMealBurnt(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.MealBurnt, isPlay, from: from);

        public static void PlayNoodleInPot(bool isPlay = true) => CommonPlaySound(SoundIds.NoodleInPot, isPlay);

        public static void PlayIceCreamDoorSoundt(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.IceCreamDoorSound, isPlay, from: from);

        // Uses PlayOrStop for the sake of the delay, which holds the coins back 0.08 seconds and
        // so puts them ahead of the combo chime.
        public static void PlayPay(bool isPlay = true, Node? from = null) =>
            PlayOrStop(SoundIds.GivingMoney, isPlay, delay: CoinsDelay, from: from);

        public static void PlayMachineDoorSound(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.MachineDoorSound, isPlay, from: from);

        // Shares its id with PlayFriedChickenNuggets, so a stop through either method is meant for
        // the same sound.
        public static void PlayFried(bool isPlay = true) => CommonPlaySound(SoundIds.FriedChickenNuggets, isPlay);

        public static void PlayCutFruitOnce(bool isPlay = true) => CommonPlaySound(SoundIds.CutFruitOnceSound, isPlay);

        public static void PlayStirSound(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.StirSound, isPlay, from: from);

        public static void PlayTrashThrow(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.Throw, isPlay, from: from);

        public static void PlayMakeRice(bool isPlay = true) => CommonPlaySound(SoundIds.MakeRice, isPlay);

        public static void PlayCutFruitSound(bool isPlay = true) => CommonPlaySound(SoundIds.CutFriut, isPlay);

        public static void PlayTrainWarning(bool isPlay = true) => CommonPlaySound(SoundIds.TrainWarning, isPlay);

        public static void PlayServingSound(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.ServingSound, isPlay, from: from);

        public static void PlayShousi(bool isPlay = true) => CommonPlaySound(SoundIds.Shousi, isPlay);

        public static void PlayShala(bool isPlay = true) => CommonPlaySound(SoundIds.Shala, isPlay);

        public static void FoodHaveWaterSound(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.HaveWater, isPlay, from: from);

        public static void PlayRiceBurn(bool isPlay = true) => CommonPlaySound(SoundIds.Rice_burn, isPlay);

        public static void PlayFoodComplete(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.FoodCompleteSound, isPlay, from: from);

        public static void FoodCrackSound(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.FoodCrack, isPlay, from: from);

        public static void PlayBBQ(bool isPlay = true) => CommonPlaySound(SoundIds.Barbecue, isPlay);

        public static void PlayFriedChickenNuggets(bool isPlay = true) => CommonPlaySound(SoundIds.FriedChickenNuggets, isPlay);

        public static void PlayFryingPanSound(bool isPlay = true) => CommonPlaySound(SoundIds.FryingPanSound, isPlay);

        public static void PlayPutBreadSound(bool isPlay = true, Node? from = null) =>
            CommonPlaySound(SoundIds.PutBread, isPlay, from: from);

        public static void PlayUsePropCandy(bool isPlay = true) => CommonPlaySound(SoundIds.UsePropCandy, isPlay);

        public static void PlayBakedSound(bool isPlay = true) => CommonPlaySound(SoundIds.BakedSound, isPlay);

        /// <summary>Silent: cups are tapped too often to bear a sound.</summary>
        public static void PlayTouchCup(bool isPlay = true)
        {
        }

        // Loops at full volume until it is called with false, as do the cola and coffee machines
        // below. A caller that goes away while pouring has to stop it first.
        public static void PlayPourWater(bool isPlay = true) => PlayOrStop(SoundIds.PouringWater, isPlay, isLoop: true, volume: 1);

        public static void PlayColaMachine(bool isPlay = true) => PlayOrStop(SoundIds.ColaMachine, isPlay, isLoop: true, volume: 1);

        public static void PlayCoffeeMachine(bool isPlay = true) => PlayOrStop(SoundIds.CoffeeMachine, isPlay, isLoop: true, volume: 1);

        // A loop like the machines above, but at half their volume.
        public static void PlayMakeNoodle_Soup(bool isPlay = true) =>
            PlayOrStop(SoundIds.MakeNoodle_soup, isPlay, isLoop: true, volume: 0.5f);

        /// <summary>A fire that already burns only changes its volume.</summary>
        public static void PlayFireWood(bool isPlay, float value) =>
            PlayOrStop(SoundIds.FireWood, isPlay, isLoop: true, value, replay: false);

        // The caller decides whether it repeats. If it does, a later call with isPlay false has to
        // end it.
        public static void PlayPourSoup(bool isPlay, bool isLoop) => CommonPlaySound(SoundIds.PourSoup, isPlay, isLoop);

        // Does not loop. The caller's durationTime goes where the lucky wheel's tune passes
        // FadeSeconds, so the length of the fade is set by whoever drives the train.
        public static void PlayDriveTrain(bool isPlay, float durationTime) =>
            CommonPlaySoundFadeOff(SoundIds.DriveTrain, isPlay, false, durationTime);

        // The count selects the id for stopping as well: to stop the chime of a combo of 3, pass 3
        // again with false, since another count may address another sound.
        public static void PlayComboSound(int count, bool isPlay = true) =>
            PlayOrStop(GetComboAudioIndex(count), isPlay, delay: ComboDelay);

        // Turns a combo's length into a clip id. A count of 2 adds 1 to FirstCombo and a count of
        // 5 adds 4. Anything outside 2 to MaxCombo adds nothing, so 1, 0, a negative count and 10
        // give the first combo sound and never an id beyond the row.
        public static int GetComboAudioIndex(int value) => FirstCombo + (value is >= 2 and <= MaxCombo ? value - 1 : 0);

        // Lets a product carry its sound as data. It only starts sounds; to stop one, call the
        // method for that sound with false.
        public static void PlayProductSound(ProductSoundType soundType, Node? from = null)
        {
            // There is no default case, so a type not listed here is silent. A new
            // ProductSoundType needs a case of its own to be heard.
            switch (soundType)
            {
                case ProductSoundType.PutBread:
                    PlayPutBreadSound(from: from);
                    break;
                case ProductSoundType.HaveWater:
                    FoodHaveWaterSound(from: from);
                    break;
                case ProductSoundType.FoodCrack:
                    FoodCrackSound(from: from);
                    break;
            }
        }
    }
}
