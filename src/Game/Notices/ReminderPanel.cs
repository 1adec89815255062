using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.UI;
using Harborbite.UI.Texts;

namespace Harborbite.Notices;

/// <summary>A line that comes in from below, stays for a moment and takes no clicks from what is below it.</summary>
public sealed class ReminderPanel : CoverPanel
{
    private const float MoveSeconds = 0.5f;
    private const float HoldSeconds = 4;

    [Child("Note")] private readonly Node note = null!;
    [Child("Note/Text")] private readonly GText text = null!;

    public override void Open()
    {
        base.Open();
        text.Text = Given<Args>()?.Text ?? "";
        Run(ComeAndGo());
    }

    private IEnumerator<Wait> ComeAndGo()
    {
        Vector2 rest = note.AnchoredPosition;
        Vector2 hidden = rest - new Vector2(0, 2 * note.Size.Y);
        note.AnchoredPosition = hidden;
        yield return Wait.For(note.MoveAnchoredTo(rest, MoveSeconds).Eased(Ease.OutBack));
        yield return Wait.Seconds(HoldSeconds);
        yield return Wait.For(note.MoveAnchoredTo(hidden, MoveSeconds).Eased(Ease.InBack));
        note.AnchoredPosition = rest;
        Close();
    }

    public sealed record Args(string Text) : PanelArgs(Common.ReminderPanel);
}
