using Harborbite.ConfigureTable;

namespace Harborbite.Core.Sound;

// The voices of the customers.
public sealed partial class VoiceManager
{
    private const int FirstVoice = 10000;
    private const int IdsPerVoice = 10;

    /// <summary>A guest speaks once his coins have rung.</summary>
    private const float SpeechDelay = 0.24f;

    private bool customerSoundIsInit;
    private bool isNextGuestHeard = true;

    /// <summary>
    /// Whoever is angry says so. Of all greetings and thanks every other one is left out, or the room would never be still.
    /// </summary>
    public static void PlayCustomerSound(int customerSoundId, ECustomerSoundState customerSoundState, bool isPlay = true, Node? from = null)
    {
        VoiceManager manager = Instance;
        manager.CheckCustomerSoundPathInit();
        if (customerSoundState != ECustomerSoundState.AngryLeave)
        {
            bool isHeard = manager.isNextGuestHeard;
            manager.isNextGuestHeard = !isHeard;
            if (!isHeard)
                return;
        }

        // A voice need not have a clip for every mood.
        int id = FirstVoice + IdsPerVoice * customerSoundId + (int)customerSoundState;
        if (manager.audioPathDict.ContainsKey(id))
            PlayOrStop(id, isPlay, delay: SpeechDelay, from: from);
    }

    private void CheckCustomerSoundPathInit()
    {
        if (customerSoundIsInit)
            return;
        customerSoundIsInit = true;
        CDManager.Data<CustomerSoundInfoTable>()?.AddCustomerSound(audioPathDict);
    }
}
