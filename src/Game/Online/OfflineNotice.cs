using Harborbite.Core.Language;
using Harborbite.Core.TmNetwork;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Online;

/// <summary>Stops what needs a connection while there is none.</summary>
public static class OfflineNotice
{
    /// <summary>Whether the player's ranked event lists any ranks.</summary>
    private static bool HasEventRanking => Global.MyEventRank.RankInf.Count > 0;

    extension(Common)
    {
        /// <summary>
        /// Tells the player if there is no connection. True means that the caller has to give up what it was about to do.
        /// </summary>
        /// <param name="isRankScreen">Words the notice for a screen of a ranked event.</param>
        public static bool OpenCommNetErrorDialog(bool isRankScreen = false)
        {
            if (CheckNetwork.Check())
                return false;
            LanguageManager texts = LanguageManager.Instance;
            int info = HasEventRanking ? LanguageManager.contRankContinueButNetErrorID : LanguageManager.contNetErrorID;
            string title = texts.GetText(LanguageManager.contNetConnectFailed);
            if (isRankScreen)
                UIManager.Open(new CommonSmallDialog.Args(title, texts.GetText(info)));
            else
                UIManager.OpenPanel(Common.NetOffLineDialog);
            return true;
        }
    }
}
