/*
 * Covers the screen with a bar that works in two modes, depending on whether Args carries a
 * downloader. With one, Update shows its bytes until it ends, and Close then reloads the data and
 * lets the game go on. Without one, the bar is moved through SetSliderValue and the panel closes
 * once Global.LoginAnimLoaded is true.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.Resources.Dialogs;

/// <summary>The bar of start-up, and of the download that the game has to wait for. When that ends, either way, the game goes on.</summary>
public sealed class ForceDownloadDialog : CoverPanel
{
    [Child("Background")] private readonly Image mBg = null!;
    [Child("Background/Slider")] private readonly ProgressBar mSlider = null!;
    [Child("Background/Slider/ProgressTxt")] private readonly Label mProgressTxt = null!;
    [Child("Background/Slider/LoadPercentTxt")] private readonly Label mLoadPercentTxt = null!;

    private ResourceDownloader? mDownloader;
    private long shownBytes;

    public void SetSliderValue(float value) => mSlider.Value = Math.Clamp(value, 0, 1);

    public override void Open()
    {
        base.Open();
        mDownloader = Given<Args>()?.Downloader;
        if (mDownloader is not null)
            PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Busyness, this);
        mBg.Enabled = Global.LoginAnimLoaded;
        mProgressTxt.Text = "";
        mLoadPercentTxt.Text = LanguageManager.Instance.GetText(TextIds.Loading);
        // Matches no byte count, so the first Update shows figures even at 0 bytes.
        shownBytes = -1;
        SetSliderValue(0);
    }

    public override void Close()
    {
        base.Close();
        // The bar without a downloader has nothing to reload or resume.
        if (mDownloader is null)
            return;
        // Cleared before the work below, so that a further Close stops at the check above and does
        // not reload or resume twice.
        mDownloader = null;
        ResourceManager.LoadAssets();
        CDManager.Reload();
        LanguageManager.Instance.ChangeAllActiveTxt();
        // On the title the game still has to be initialised; in other scenes the download buttons
        // check their own downloaders instead.
        if (Scenes.Kind == SceneKind.Title)
            Global.GameInitSuccessHandle();
        else
            ResourceManager.AllCityDownloadItemsSuccessed();
    }

    protected override void Update(float seconds)
    {
        // HasEnded covers EDS_Error as well as EDS_Finished, so a failed download does not keep
        // the player here.
        if (mDownloader?.HasEnded ?? Global.LoginAnimLoaded)
            Close();
        else if (mDownloader is not null && mDownloader.CurrProgressBytes != shownBytes)
            Show(mDownloader);
    }

    private void Show(ResourceDownloader downloader)
    {
        shownBytes = downloader.CurrProgressBytes;
        SetSliderValue(downloader.Progress);
        // The cast cuts off the fraction: a progress of 0.999 reads as 99 percent.
        mLoadPercentTxt.Text = LocalNumbers.Percent((int)(downloader.Progress * 100));
        mProgressTxt.Text = LanguageManager.Instance.GetText(
            TextIds.DownloadProgress, ResourceManager.TransferSizeToE(shownBytes), ResourceManager.TransferSizeToE(downloader.TotalBytes));
    }

    public sealed record Args(ResourceDownloader? Downloader) : PanelArgs(Common.ForceDownloadDialog);
}
