using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>A dialog that has opened is the player's to answer. No change of scene that was on its way tears it away.</summary>
public sealed class PanelsStayUntilAnswered : IInvariant
{
    private App? watched;
    private bool wasJumping;
    private bool wasInDialog;
    private string? breach;

    public string? Breach(GameDriver game)
    {
        if (watched != game.App)
        {
            watched = game.App;
            wasInDialog = true;
            watched.EveryFrame(FramePhase.Input, NoteInput);
            watched.EveryFrame(FramePhase.End, NoteJump);
        }
        return breach;
    }

    private static WinBase? DialogOf(Node? node) => node?.GetAbove<WinBase>() is { Stacking: not PanelStacking.Beside } dialog ? dialog : null;

    /// <summary>Whoever clicked in a dialog, or pressed the back key, may have asked for the change.</summary>
    private void NoteInput()
    {
        if (Input.WentDown)
            wasInDialog = DialogOf(HitTest.At(Input.Pointer)) is not null;
        wasInDialog |= Input.WasPressed(Key.Back);
    }

    private void NoteJump()
    {
        if (Global.IsJumpingScene && !wasJumping && !wasInDialog && DialogOf(Aim.TopPanel?.Node) is { } dialog)
            breach = $"The scene changes to {Global.NextSceneName} under {dialog.Node.Name}, which nobody has answered.";
        wasJumping = Global.IsJumpingScene;
    }
}
