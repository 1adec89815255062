using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Events.Contests;

namespace Harborbite.Events.FruitRun;

/// <summary>The fruit run on the map. After a win the new distance flies out of it.</summary>
public sealed class FruitRunEnterCtr : ContestEntry
{
    private const float Rise = 56;

    [Child("AdditionScoreText")] private readonly Label addationScoreText = null!;

    protected override EventActivityBaseManager Contest => FruitRunDataMgr.Instance;

    protected override void Dress()
    {
        if (Node.IsActiveInTree && FruitRunDataMgr.Instance.TakeAddationScore() is > 0 and var gain)
            PlayScoreAni(gain);
    }

    private void PlayScoreAni(int metres)
    {
        Node gain = addationScoreText.Node;
        Tween.StopAll(gain);
        Tween.StopAll(Node);
        addationScoreText.Text = $"+{LanguageManager.Instance.GetText(TextIds.Metres, metres)}";
        (gain.Opacity, gain.AnchoredPosition) = (0, Vector2.Zero);
        new Chain(gain)
            .Then(gain.MoveAnchoredTo(new(0, Rise), 0.3f).Eased(Ease.OutBack)).With(gain.FadeTo(1, 0.3f))
            .Pause(1.2f)
            .Then(gain.FadeTo(0, 0.3f));
        Node.ScaleThrough([(1.1f, 0.1f), (0.95f, 0.1f), (1.05f, 0.1f), (1, 0.1f)]);
    }
}
