using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>A dialog that has opened is the player's to answer. No change of scene that was on its way tears it away.</summary>
public sealed class PanelsStayUntilAnswered : Watch
{
    private bool wasJumping;
    private bool wasInDialog = true;

    private static WinBase? DialogOf(Node? node) =>
        node?.GetAbove<WinBase>() is { Stacking: not PanelStacking.Beside } dialog ? dialog : null;

    /// <summary>
    /// Whoever clicked in a dialog, or pressed the back key, may have asked for the change. A click on a cover asks for nothing.
    /// </summary>
    protected override void SeeInput()
    {
        if (Input.WentDown && !Input.IsLocked)
            wasInDialog = DialogOf(HitTest.At(Input.Pointer)) is not null;
        wasInDialog |= Input.WasPressed(Key.Back);
    }

    protected override void SeeOutcome()
    {
        if (Global.IsJumpingScene && !wasJumping && !wasInDialog && DialogOf(Aim.TopPanel?.Node) is { } dialog)
            Found = $"The scene changes to {Global.NextSceneName} under {dialog.Node.Name}, which nobody has answered.";
        wasJumping = Global.IsJumpingScene;
    }
}
