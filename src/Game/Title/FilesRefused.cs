using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Title;

/// <summary>
/// Says on the splash that the player's save, or what tells who he is, cannot be read now. He can try again, and go on without it once that
/// has not helped.
/// </summary>
public sealed class FilesRefused : Component
{
    private const string Template = "Assets/Prefabs/UI/FilesRefused";

    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/Buttons/GoOnBtn")] private readonly Button goOn = null!;
    [Child("BG/Buttons/EnterBtn")] private readonly Button tryAgain = null!;
    private Choice? choice;

    private enum Choice
    {
        TryAgain,
        GoOn,
    }

    /// <summary>Ends when the files have been read, or when the player goes on without one.</summary>
    public static IEnumerator<Wait> Settle(StoredFiles files, Node screen)
    {
        yield return Wait.For(files);
        for (bool hasTried = false; files.Refused is { } name; hasTried = true)
        {
            FilesRefused notice = !hasTried ? Show(screen, TextIds.FileRefused, name)
                : files.HasRead(name + SafeFile.BackupSuffix) ? Show(screen, TextIds.FileStillRefused, name)
                : Show(screen, name == Common.PlayerSaveFileName ? TextIds.FileWithoutBackup : TextIds.FileLeftOut, name);
            yield return Wait.Until(() => notice.choice is not null);
            notice.Node.Destroy();
            if (notice.choice == Choice.GoOn)
                yield break;
            files.Read();
            yield return Wait.For(files);
        }
    }

    /// <param name="message">Unless it is the first, the player can also go on.</param>
    public static FilesRefused Show(Node screen, int message, string fileName)
    {
        // No other text is needed so early. They are in the system's language, as the player's choice is in the save.
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        LanguageManager.Instance.LoadLanguageConfig();
        var notice = Assets.Load<Template>(Template)!.Instantiate(screen).Require<FilesRefused>();
        notice.description.Text = LanguageManager.Instance.GetText(message, fileName);
        notice.goOn.Node.Active = message != TextIds.FileRefused;
        return notice;
    }

    protected override void Created()
    {
        goOn.Clicked.Set(() => choice = Choice.GoOn);
        tryAgain.Clicked.Set(() => choice = Choice.TryAgain);
    }
}
