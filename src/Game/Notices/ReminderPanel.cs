using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.UI;
using Harborbite.UI.Texts;

namespace Harborbite.Notices;

/// <summary>
/// A line that comes in from below, beside the map's buttons, and stays for a moment or until the player taps. It waits while panels
/// are open, and comes again after one that cut it short.
/// </summary>
public sealed class ReminderPanel : CoverPanel
{
    private const float MoveSeconds = 0.5f;
    private const float LeaveSeconds = 0.2f;
    private const float HoldSeconds = 4;

    /// <summary>On return one panel often follows another.</summary>
    private const float RestSeconds = 0.5f;

    [Child("Note")] private readonly Node note = null!;
    [Child("Note/Text")] private readonly GText text = null!;

    private Vector2 shownPosition;

    private static bool IsMapFree => TouchEventsManager.MoveableDict.IsEmpty;

    public override void Open()
    {
        base.Open();
        text.Text = Given<Args>()?.Text ?? "";

        // The line of an earlier return may still be waiting.
        StopRoutines();
        Tween.StopAll(note);
        Run(ShowNote());
    }

    protected override void Init()
    {
        base.Init();
        shownPosition = note.AnchoredPosition;
    }

    private static IEnumerator<Wait> WaitForFreeMap()
    {
        double end = Time.Now + RestSeconds;
        while (Time.Now < end)
        {
            yield return Wait.Frame;
            if (!IsMapFree)
                end = Time.Now + RestSeconds;
        }
    }

    private IEnumerator<Wait> ShowNote()
    {
        Vector2 hidden = shownPosition - new Vector2(0, 2 * note.Size.Y);
        note.AnchoredPosition = hidden;
        bool isRead = false;
        while (!isRead)
        {
            yield return Wait.For(WaitForFreeMap());
            note.MoveAnchoredTo(shownPosition, MoveSeconds).Eased(Ease.OutBack);
            double end = Time.Now + MoveSeconds + HoldSeconds;
            yield return Wait.Until(() => Time.Now >= end || !IsMapFree || Input.WentDown);
            isRead = IsMapFree;
            Tween.StopAll(note);
            yield return Wait.For(note.MoveAnchoredTo(hidden, LeaveSeconds));
        }
        Close();
    }

    public sealed record Args(string Text) : PanelArgs(Common.ReminderPanel);
}
