using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Save;
using Harborbite.Title;
using Harborbite.UI;

namespace Harborbite.Settings;

/// <summary>Offers the languages that this computer can draw. A choice takes effect, and is saved, at once.</summary>
public sealed class LanguagePanel : StandardPanel
{
    private const float ReloadDelay = 0.1f;

    [Child("BG/Content")] private readonly Node Content = null!;

    public void Choose(LanguageType language)
    {
        if (language == LanguageManager.Instance.CurrentLanguage)
            return;
        LanguageManager.Instance.CurrentLanguage = language;
        ChangeLanguage();

        // The title is not loaded anew: that would count as a return to it, and a new player would miss the first level.
        if (Global.Title is { } title)
            title.ShowButtons();
        else
            After(ReloadDelay, () => Global.RefreshScene());
    }

    /// <summary>The close button also makes the language in use the player's choice, if it was only the system's so far.</summary>
    public void OnCloseBtnClick() => CloseAfter(ChangeLanguage);

    public static void ChangeLanguage()
    {
        LanguageManager.Instance.ChangeAllActiveTxt();
        UIManager.GetExistencePanelByName<SettingPanel>(Common.SettingPanel)?.RefreshLanguage();
        PlayerRuntimeData.PlayerLanguage((int)LanguageManager.Instance.CurrentLanguage);
    }

    protected override void Fill() => Content.AllBelow<LanguageToggleItem>(includeHidden: true).ForEach(item => item.Refresh());
}
