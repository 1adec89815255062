using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>
/// A dialog that has opened is the player's to answer. No change of scene that was on its way tears it away. Only signing in on the title
/// leads on by itself.
/// </summary>
public sealed class PanelsStayUntilAnswered : Watch
{
    private bool wasJumping;

    /// <summary>The dialog in which the player clicked last.</summary>
    private WinBase? answered;

    /// <summary>His last click was in that dialog, or he pressed the back key, so he may have asked for the change.</summary>
    private bool wasInDialog = true;

    private static WinBase? DialogOf(Node? node) =>
        node?.GetAbove<WinBase>() is { Stacking: not PanelStacking.Beside } dialog ? dialog : null;

    protected override void WatchInput()
    {
        if (Input.WentDown)
        {
            WinBase? dialog = DialogOf(HitTest.At(Input.Pointer));
            wasInDialog = dialog is not null;
            answered = dialog ?? answered;
        }
        wasInDialog |= Input.WasPressed(Key.Back);
    }

    protected override void WatchOutcome()
    {
        bool changesUnasked = Global.IsJumpingScene && !wasJumping && !wasInDialog && !Global.IsOnTitle;
        if (changesUnasked && DialogOf(Aim.TopPanel?.Node) is { } dialog && dialog != answered)
            Breach = $"The scene changes to {Global.NextSceneName} under {dialog.Node.Name}, which nobody has answered.";
        wasJumping = Global.IsJumpingScene;
    }
}
