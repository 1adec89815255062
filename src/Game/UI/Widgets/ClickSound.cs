using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.UI.Widgets;

public enum ClickSoundKind
{
    Touch,
    Close,

    /// <summary>For a button whose answer has a sound of its own.</summary>
    Silent,
}

/// <summary>Makes a button sound when it is clicked.</summary>
public sealed class ClickSound : Component
{
    [Child] private readonly Button button = null!;

    public ClickSoundKind Kind { get; set; }

    protected override void Created() => button.Clicking += Play;

    private void Play()
    {
        if (Kind == ClickSoundKind.Touch)
            VoiceManager.PlayTouch();
        else if (Kind == ClickSoundKind.Close)
            VoiceManager.PlayCloseDialog();
    }
}
