using Harborbite.Core.Gating;
using Harborbite.Core.Language;

namespace Harborbite.UI.Dialogs;

/// <summary>Opens the dialogs that every screen shares.</summary>
public static class CommonDialogs
{
    extension(Common)
    {
        /// <summary>Asks for a confirmation, with two texts by their keys.</summary>
        public static void OpenNormalPopUpDialog(int titleKey, int descriptionKey, Action? callback, bool normalClose = true) =>
            Common.OpenNormalPopUpDialog(
                LanguageManager.Instance.GetText(titleKey), LanguageManager.Instance.GetText(descriptionKey), callback, normalClose);

        /// <summary>Asks for a confirmation.</summary>
        /// <param name="normalClose">False lets the close button confirm too.</param>
        public static void OpenNormalPopUpDialog(string title, string description, Action? callback, bool normalClose = true) =>
            UIManager.Open(new GeneralPopUpDialog.Args(title, description, callback, normalClose));

        /// <summary>Covers the screen while something is awaited, and lifts every such cover when the player is idle again.</summary>
        public static void ChangePlayerGameState(EPlayerGameStatus status)
        {
            if (status == EPlayerGameStatus.EPGS_Busyness)
            {
                UIManager.OpenPanel(Common.BusyPanel);
            }
            else if (status == EPlayerGameStatus.EPGS_Idle)
            {
                PlayerStatus.End(EPlayerGameStatus.EPGS_Busyness);
                UIManager.ClosePanel(Common.BusyPanel);
            }
        }

        /// <summary>Opens the message box with two texts.</summary>
        internal static void ShowMessage(int titleKey, int messageKey) => UIManager.Open(
            new CommonSmallDialog.Args(LanguageManager.Instance.GetText(titleKey), LanguageManager.Instance.GetText(messageKey)));
    }
}
