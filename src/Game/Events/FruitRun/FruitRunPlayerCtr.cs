using Harborbite.Core.Language;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI.Texts;

namespace Harborbite.Events.FruitRun;

/// <summary>A racer on its lane, with its distance in a bubble.</summary>
public sealed class FruitRunPlayerCtr : Component
{
    private const float ANI_DUR_SCALE = 0.2f;
    private const float ANI_DUR_MOVE = 2;

    /// <summary>Where a racer stands who has not run yet, and how far from there the leader is.</summary>
    private const float StartLine = 344, Reach = 1002;

    /// <summary>Where the racers stand beside the result.</summary>
    private const float Finish = 482;

    [Child("Figure")] private readonly Puppet figure = null!;
    [Child("Wind")] private readonly Node wind = null!;
    [Child("Pop")] private readonly Node bubble = null!;
    [Child("Pop/ScoreText")] private readonly Label distance = null!;
    [Child("Pop/ScoreText")] private readonly JumpNumberText counter = null!;

    /// <summary>It is on the way to a new distance.</summary>
    public bool IsSprinting => wind.Active;

    /// <param name="leader">The greatest distance of all, which decides the scale of the track.</param>
    public static float CaculatePosi(int score, int leader) => StartLine + (leader > 0 ? Reach * score / leader : 0);

    public void Init()
    {
        Tween.StopAll(Node);
        counter.StopJumpText();
        Node.Scale = Vector2.Zero;
        bubble.Scale = Vector2.Zero;
        wind.Active = false;
    }

    /// <summary>Shows the racer at the distance at which the player saw it last.</summary>
    public void ShowInCompetitionPanel(FruitRunPlayerData racer, int leader) =>
        Appear(racer, Racers.Jogging, CaculatePosi(racer.score, leader));

    public void ShowInSettlementPanel(FruitRunPlayerData racer) =>
        Appear(racer, racer.rank <= TrackCtr.TopPlaces ? Racers.Cheering : Racers.Exhausted, Finish);

    /// <summary>Runs to a new distance.</summary>
    public void QuiklyRun(int score, int leader, Action onFinished)
    {
        figure.Play(Racers.Sprinting);
        wind.Active = true;
        counter.ChangeTargetWithAnim(score, WriteDistance);
        Node.MoveAnchoredTo(Node.AnchoredPosition with { X = CaculatePosi(score, leader) }, ANI_DUR_MOVE).OnComplete(() =>
        {
            figure.Play(Racers.Jogging);
            wind.Active = false;
            onFinished();
        });
    }

    protected override void Created() => counter.JumpRate = 1 / ANI_DUR_MOVE;

    private void Appear(FruitRunPlayerData racer, string clip, float place)
    {
        Init();
        figure.Show(racer.playerIndex, clip);
        Node.AnchoredPosition = Node.AnchoredPosition with { X = place };
        counter.ChangeTargetWithAnimTwo(racer.score, WriteDistance);
        new Chain(Node).Then(Node.ScaleTo(1, ANI_DUR_SCALE).Eased(Ease.InCirc)).Then(bubble.ScaleTo(1, ANI_DUR_SCALE));
    }

    private void WriteDistance(int metres) => distance.Text = LanguageManager.Instance.GetText(TextIds.Metres, metres);
}
