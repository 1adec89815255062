/*
 * Ties one toggle to one language: LanguagePanel's Fill calls Refresh to bring the row up to date,
 * and switching the toggle on hands the language to the LanguagePanel above it.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Settings;

/// <summary>One language of the language panel, under its own name.</summary>
public sealed class LanguageToggleItem : Component
{
    [Child] private readonly Toggle toggle = null!;
    [Child("Text")] private readonly Label caption = null!;

    public LanguageType Language { get; set; }

    public void Refresh()
    {
        Node.Active = Language.CanBeDrawn();
        caption.Text = Language.NativeName();
        caption.Language = Language.Tag();
        toggle.SetQuietly(Language == LanguageManager.Instance.CurrentLanguage);
    }

    public void ToggleIsOn(bool isOn)
    {
        // Going off is ignored, since only the toggle that goes on makes a choice; Choose returns
        // at once if its language is already current.
        if (isOn)
            Node.GetAbove<LanguagePanel>()?.Choose(Language);
    }

    /// <summary>Shows the language as one that cannot be chosen.</summary>
    public void EnableGrey()
    {
        Common.SetTargetGray(Node, grey: true);
        toggle.Interactable = false;
    }

    protected override void Created() => toggle.Changed.Add(ToggleIsOn);
}
