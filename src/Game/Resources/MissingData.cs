using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.UI;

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
            UIManager.OpenPanel(Common.CSDialog, Offer(AssetsManager.GetGameSceneName(restaurant)));
        else
            Global.ShowMessage(ComingSoonTitleKey, ComingSoonKey);
    }

    internal static void ReportBundle()
    {
        TouchEventsManager.SetEventsEnable(TouchEventsType.WarnningDialog, "LoadFailed", enable: true);
        UIParam param = Offer(bundles: null);
        param["callback_obj"] = ResourceManager.Instance;
        param["callback_close"] = nameof(ResourceManager.LoadAssetsFailedEnd);
        UIManager.OpenPanel(Common.CSDialog, param, NeedCtrl: false);
    }

    internal static void ReportOffline() => UIManager.OpenPanel(Common.NetOffLineDialog);

    private static UIParam Offer(List<string>? bundles)
    {
        LanguageManager texts = LanguageManager.Instance;
        var param =
            new UIParam { ["title"] = texts.GetText(TitleKey), ["info"] = texts.GetText(DownloadServer.IsSet ? OfferKey : ReinstallKey) };
        if (DownloadServer.IsSet)
        {
            param["btntext"] = texts.GetText(DownloadKey);
            param["callback"] = () => Download(bundles);
        }
        return param;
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
