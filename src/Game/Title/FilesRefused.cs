using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Title;

/// <summary>Says on the splash that one of the player's files cannot be read now, and lets the player try again.</summary>
public sealed class FilesRefused : Component
{
    private const string Template = "Assets/Prefabs/UI/FilesRefused";

    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/EnterBtn")] private readonly Button tryAgain = null!;

    /// <summary>Ends when the player wants to try again.</summary>
    public static IEnumerator<Wait> Tell(string fileName, Node screen)
    {
        // No other text is needed so early. They are in the system's language, as the player's choice is in the save.
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        LanguageManager.Instance.LoadLanguageConfig();
        var notice = Assets.Load<Template>(Template)!.Instantiate(screen).Require<FilesRefused>();
        notice.description.Text = LanguageManager.Instance.GetText(TextIds.FileRefused, fileName);
        yield return Wait.UntilCalled(notice.tryAgain.Clicked.Set);
        notice.Node.Destroy();
    }
}
