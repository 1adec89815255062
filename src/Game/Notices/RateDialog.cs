using Harborbite.Online;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks for a rating. Only its two buttons are remembered; closed in another way, it may ask again.</summary>
public sealed class RateDialog : StandardDialog
{
    private byte ChangeFlag;

    /// <summary>Opens the game's page in the store, after which it never asks again. False while offline.</summary>
    public static bool GoToStore()
    {
        if (Common.OpenCommNetErrorDialog())
            return false;
        Common.OpenWebAddress(Common.StoreUrl);
        PlayerRuntimeData.SetCanAutoRateUs(Global.RateUsDone);
        return true;
    }

    /// <summary>The mark that "later" leaves in the save.</summary>
    public void SetRateFlag(byte flag) => ChangeFlag = flag;

    public void onConfirmLike()
    {
        if (GoToStore())
            Close();
    }

    public void LaterBtnOnClick()
    {
        if (ChangeFlag != 0)
            PlayerRuntimeData.SetCanAutoRateUs(ChangeFlag);
        ChangeFlag = 0;
        Close();
    }
}
