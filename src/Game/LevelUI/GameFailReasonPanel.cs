/*
 * Runs the caller's callback at once, whatever the result, and hands out CustomerTarget by ref so
 * callers can assign it.
 */
using Harborbite.Level;
using Harborbite.UI;

namespace Harborbite.LevelUI;

/// <summary>Shows why a level was lost.</summary>
[NotYet]
public sealed class GameFailReasonPanel : WinBase
{
    private static readonly PerStart<Node?> customerTarget = new();

    public static ref Node? CustomerTarget => ref customerTarget.Value;

    public void SetCheckResult(ECheckResult result, Action completeCb) => completeCb();
}
