namespace Harborbite.Resources.Dialogs;

/// <summary>A building that shows whether its restaurant is downloaded.</summary>
public interface IAwaitsDownload
{
    void RefreshDownloadState();
}
