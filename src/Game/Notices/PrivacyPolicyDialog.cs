/*
 * Takes a yes or no to the privacy policy: both buttons go through Answer, which keeps the choice
 * for readers of Bool_IsAcceptBtn and logs the tap.
 */
using Harborbite.Analytics;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Notices;

/// <summary>Lets the player read the privacy policy and accept it, or not.</summary>
public sealed class PrivacyPolicyDialog : StandardDialog
{
    public bool Bool_IsAcceptBtn { get; private set; }

    public void ReadPrivacyPolicy() => Common.OpenWebInGame(EWebType.EWT_PrivacyPolicy);

    public void OnAccept() => Answer(accepts: true);

    public void onReject() => Answer(accepts: false);

    /// <summary>
    /// Clears an earlier yes, so closing without a button reads as not accepted.
    /// </summary>
    protected override void Fill() => Bool_IsAcceptBtn = false;

    private void Answer(bool accepts) => CloseAfter(() =>
    {
        Bool_IsAcceptBtn = accepts;
        DataAnalysis.RecordUIInteraction("POPUP_PRIVACY", Common.GameStartupScene, Common.GameStartupScene, accepts ? "TAP_YES" : "TAP_NO");
    });
}
