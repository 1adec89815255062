using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.UI.Dialogs;

/// <summary>A page to read: the keys of its title and of its text.</summary>
public sealed record TextPage(int Title, int Body)
{
    public static TextPage Terms => new(TextIds.TermsTitle, TextIds.Terms);

    public static TextPage Privacy => new(TextIds.PrivacyTitle, TextIds.Privacy);

    public static TextPage Help => new(TextIds.HelpTitle, TextIds.Help);
}

/// <summary>Shows one of the game's own pages as a text that scrolls.</summary>
public sealed class WebView : StandardPanel
{
    [Child("BG/TitleImg/TitleTxt")] private readonly UIText title = null!;
    [Child("BG/Page")] private readonly ScrollView scroll = null!;
    [Child("BG/Page/Viewport/Content/Text")] private readonly UIText text = null!;

    public static void Show(TextPage page) => UIManager.Open(new Args(page));

    protected override void Fill()
    {
        TextPage page = Given<Args>()?.Page ?? TextPage.Privacy;
        title.ChangeKey(page.Title);
        text.ChangeKey(page.Body);
        scroll.StopMovement();
        scroll.Content!.AnchoredPosition = Vector2.Zero;
    }

    public sealed record Args(TextPage Page) : PanelArgs(Common.WebViewObject);
}
