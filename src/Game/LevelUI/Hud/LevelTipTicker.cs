using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Tutorial;

namespace Harborbite.LevelUI.Hud;

/// <summary>
/// Shows a level's tips in turn, and scrolls one that is wider than the board. It hides during lessons and behind the closed sign.
/// The announcement of a rush goes when the rush is over, or when a lesson interrupts the rush: it would come back only for a moment.
/// </summary>
public sealed class LevelTipTicker : Component
{
    public const float TipGapTime = 5;

    private const string Gap = "        ";
    private const int Repeats = 3;
    private const float ScrollDelay = 1;
    private const float ScrollSeconds = 10;

    [Child("TipTxt")] private readonly Label tipText = null!;

    private IReadOnlyList<int> shownKeys = [];

    public void Show(IReadOnlyList<int> textKeys)
    {
        shownKeys = textKeys;
        StopRoutines();
        bool hasTips = textKeys.Count > 0;
        Node.Active = hasTips;
        if (hasTips)
            Run(RefreshLevelTips(textKeys));
    }

    protected override void Update(float seconds)
    {
        bool isLesson = BeginnerGuideManager.IsTutorialOpening;
        bool isHidden = isLesson || GameLogicManager.Current is { IsClosed: true };
        Node.Opacity = isHidden ? 0 : 1;
        bool isRushOver = GameLogicManager.Current is { Arrivals.IsInFirstRush: false };
        bool isRushInterrupted = isLesson && GameInstance.CustomerPresentCount > 0;
        if (shownKeys.Contains(TextIds.HintRush) && (isRushOver || isRushInterrupted))
            Show([.. shownKeys.Where(key => key != TextIds.HintRush)]);
    }

    private IEnumerator<Wait> RefreshLevelTips(IReadOnlyList<int> textKeys)
    {
        int index = 0;
        while (true)
        {
            ShowTip(LanguageManager.Instance.GetText(textKeys[index]));
            if (textKeys.Count == 1)
                yield break;
            yield return Wait.Seconds(TipGapTime);
            index = (index + 1) % textKeys.Count;
        }
    }

    private void ShowTip(string tip)
    {
        Tween.StopAll(tipText.Node);
        tipText.Text = tip;
        tipText.Node.LocalPosition = Vector2.Zero;
        float width = tipText.PreferredWidth;
        if (width <= Node.Size.X)
            return;

        tipText.Text = string.Join(Gap, Enumerable.Repeat(tip, Repeats));
        float distance = Node.Size.X + Repeats * width + tipText.FontSize;
        tipText.Node.LocalPosition = new Vector2(distance / 2, 0);
        tipText.Node.MoveLocalXTo(-distance / 2, ScrollSeconds).Delayed(ScrollDelay).Eased(Ease.Linear)
            .OnComplete(() => Node.Active = false);
    }
}
