using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Resources;

/// <summary>Tells the player that something is not on this computer, and offers its download where there is one.</summary>
public static class MissingData
{
    public const int DownloadKey = 200028;

    private const int TitleKey = 200211;
    private const int OfferKey = 200174;
    private const int ReinstallKey = 536000;
    private const int ComingSoonTitleKey = 536001;
    private const int ComingSoonKey = 536002;

    public static void ReportRestaurant(int restaurant)
    {
        if (AssetsManager.HasRestaurant(restaurant))
            UIManager.Open(Offer(AssetsManager.GetGameSceneName(restaurant)));
        else
            Global.ShowMessage(ComingSoonTitleKey, ComingSoonKey);
    }

    internal static void ReportBundle()
    {
        TouchEventsManager.SetEventsEnable(TouchEventsType.WarnningDialog, "LoadFailed", enable: true);
        PanelArgs message = Offer(bundles: null) with { Gone = () => ResourceManager.Instance.Alive()?.LoadAssetsFailedEnd() };
        UIManager.OpenPanel(message.Panel, message.ToParam(), NeedCtrl: false);
    }

    internal static void ReportOffline() => UIManager.OpenPanel(Common.NetOffLineDialog);

    private static CommonSmallDialog.Args Offer(List<string>? bundles)
    {
        LanguageManager texts = LanguageManager.Instance;
        return DownloadServer.IsSet
            ? new(texts.GetText(TitleKey), texts.GetText(OfferKey))
            {
                ButtonText = texts.GetText(DownloadKey),
                Confirmed = () => Download(bundles),
            }
            : new(texts.GetText(TitleKey), texts.GetText(ReinstallKey));
    }

    private static void Download(List<string>? bundles)
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        if (!ResourceManager.CheckResourceDifferent(Begin, ReportOffline))
            UIManager.OpenPanel(Common.BusynessDialog);

        void Begin()
        {
            ResourceManager.OnPreDownload(bundles);
            UIManager.OpenPanel(Common.BackstageUpdateDialog);
        }
    }
}
