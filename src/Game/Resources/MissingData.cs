/*
 * Opens the dialogs for data that the game lacks. Offer builds one with a download button if a
 * server is set, and otherwise one that advises a reinstall. Confirming the first runs Download,
 * which goes through CheckResourceDifferent before it starts a downloader and opens the progress
 * panel.
 */
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Online;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Resources;

/// <summary>Tells the player that something is not on this computer, and offers its download where there is one.</summary>
public static class MissingData
{
    public static void ReportRestaurant(int restaurant)
    {
        if (AssetsManager.HasRestaurant(restaurant))
            UIManager.Open(Offer(AssetsManager.GetGameSceneName(restaurant)));
        else
            Common.ShowMessage(TextIds.RestaurantComingSoonTitle, TextIds.RestaurantComingSoon);
    }

    internal static void ReportBundle()
    {
        TouchEventsManager.SetEventsEnable(TouchEventsType.WarnningDialog, ResourceManager.Instance, enable: true);
        // No names are known here, so null is passed and the offer covers every outdated bundle.
        // When the dialog is gone, the failure is handed to ResourceManager if that is still
        // alive.
        UIManager.Open(Offer(bundles: null) with { Gone = () => ResourceManager.Instance.Alive()?.LoadAssetsFailedEnd() }, NeedCtrl: false);
    }

    internal static void ReportOffline() => UIManager.OpenPanel(Common.NetOffLineDialog);

    private static CommonSmallDialog.Args Offer(List<string>? bundles)
    {
        LanguageManager texts = LanguageManager.Instance;
        return DownloadServer.IsSet
            ? new(texts.GetText(TextIds.DataMissingTitle), texts.GetText(TextIds.DataMissing))
            {
                ButtonText = texts.GetText(TextIds.Download),
                Confirmed = () => Download(bundles),
            }
            : new(texts.GetText(TextIds.DataMissingTitle), texts.GetText(TextIds.PleaseReinstall));
    }

    private static void Download(List<string>? bundles)
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        // False is taken to mean that the check did not begin, so the player sees the busy dialog.
        if (!ResourceManager.CheckResourceDifferent(Begin, ReportOffline))
            UIManager.OpenPanel(Common.BusynessDialog);

        void Begin()
        {
            // The result may be null, for instance when another downloader already has the
            // bundles; the panel looks up a live downloader by itself.
            ResourceManager.OnPreDownload(bundles);
            UIManager.OpenPanel(Common.BackstageUpdateDialog);
        }
    }
}
