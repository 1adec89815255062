using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Title;

/// <summary>
/// Says on the splash that another program holds the player's save, or what tells who he is. The game goes on by itself as soon as it can.
/// After a while he can go on without.
/// </summary>
public sealed class FilesRefused : Component
{
    private const string Template = "Assets/Prefabs/UI/FilesRefused";
    private const double SecondsBetweenTries = 0.5f;

    /// <summary>How long the player waits before they can go on without the file. Most programs have closed it by then.</summary>
    private const double SecondsUntilOffer = 10;

    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/Spinner")] private readonly Node spinner = null!;
    [Child("BG/GoOnBtn")] private readonly Button continueButton = null!;
    private bool isSkipped;

    /// <summary>Ends when the files have been read, or when the player goes on without one.</summary>
    public static IEnumerator<Wait> WaitForFiles(Node screen)
    {
        FilePreloader preloader = Session.Get<FilePreloader>();
        StoredFiles files = Session.Get<StoredFiles>();
        yield return Wait.For(preloader);
        if (files.HeldFile is null)
            yield break;
        FilesRefused notice = Show(screen);
        double offerAt = Time.Unscaled + SecondsUntilOffer;
        while (files.HeldFile is { } name && !notice.isSkipped)
        {
            if (Time.Unscaled >= offerAt)
                notice.OfferToContinue(TextFor(name, files), name);
            double nextTryAt = Time.Unscaled + SecondsBetweenTries;
            yield return Wait.Until(() => notice.isSkipped || Time.Unscaled >= nextTryAt);
            preloader.Read(TimeSpan.Zero);
            yield return Wait.For(preloader);
        }
        notice.Node.Destroy();
    }

    public static FilesRefused Show(Node screen)
    {
        // No other text is needed so early. They are in the system's language, as the player's choice is in the save.
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        LanguageManager.Instance.LoadLanguageConfig();
        return Assets.Load<Template>(Template)!.Instantiate(screen).Require<FilesRefused>();
    }

    /// <summary>Lets the player go on without the file.</summary>
    /// <param name="message">What he would go on with.</param>
    public void OfferToContinue(int message, string fileName)
    {
        description.Text = LanguageManager.Instance.GetText(message, fileName);
        spinner.Active = false;
        continueButton.Node.Active = true;
    }

    protected override void Created() => continueButton.Clicked.Set(() => isSkipped = true);

    private static int TextFor(string name, StoredFiles files)
    {
        if (name != Common.PlayerSaveFileName)
            return TextIds.GoOnWithoutSettings;
        return files.Find(name) is null ? TextIds.GoOnWithNewGame : TextIds.GoOnWithOlderCopy;
    }
}
