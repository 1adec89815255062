using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Resources;
using Harborbite.Resources.Dialogs;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.World;

/// <summary>A city's card on the world map: what the player has there and the way in, or why there is none yet.</summary>
public sealed class CityInfoPanel : StandardPanel
{
    [Child("BG/TitleImg/TitleTxt")] private readonly Label title = null!;
    [Child("BG/View/Landmark")] private readonly Image landmark = null!;
    [Child("BG/Closed")] private readonly Node closed = null!;
    [Child("BG/Closed/Reason")] private readonly Label reason = null!;
    [Child("BG/Open")] private readonly Node open = null!;
    [Child("BG/Open/Keys/Text")] private readonly Label keys = null!;
    [Child("BG/Open/Gold/Icon")] private readonly Image coin = null!;
    [Child("BG/Open/Gold/Text")] private readonly Label gold = null!;
    [Child("BG/Open/GoBtn")] private readonly Node go = null!;

    private CityPin city = null!;
    private Node? download;

    public static void Show(CityPin city) => UIManager.Open(new Args(city));

    public void Go() => CloseAfter(() => city.Node.GetAbove<TheEarthCtrl>()!.SailTo(city));

    protected override void Fill()
    {
        if (Given<Args>()?.City is not { } chosen)
        {
            Close();
            return;
        }

        city = chosen;
        title.Text = city.CityName;
        landmark.Sprite = city.Landmark;
        open.Active = city.IsOpen;
        closed.Active = !city.IsOpen;
        LanguageManager texts = LanguageManager.Instance;
        if (city.IsOpen)
            ShowWayIn();
        else if (city.State == CityState.Locked)
            reason.Text = texts.GetText(TextIds.CollectKeysFirst, texts.GetCityName(city.City - 1));
        else
            reason.Text = texts.GetText(TextIds.HarborNotOpenYet);
    }

    private void ShowWayIn()
    {
        keys.Text = city.KeysText;
        coin.Sprite = city.Coin;
        gold.Text = $"{Math.Max(0, PlayerRuntimeData.GetGoldsOfCity(city.City))}";
        bool needsDownload = ResourceManager.IsNeedUpdateCityMainRes(city.City);
        go.Active = !needsDownload;

        // A download button follows one download for life, so each city gets a new one.
        download.Alive()?.Destroy();
        if (!needsDownload)
            return;
        download = AssetsManager.LoadInstance(Template.FullPath("Parts/DownloadItem"), open)!;
        download.LocalPosition = go.LocalPosition;
        download.Require<RDownloadItem>().SetDownloadResource(AssetsManager.GetCityMesResName(city.City)[0], city.City, ShowWayIn);
    }

    public sealed record Args(CityPin City) : PanelArgs(Common.CityInfoPanel);
}
