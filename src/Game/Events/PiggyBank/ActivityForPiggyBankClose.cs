/*
 * Plays back a filling that the bank has already booked, so nothing here changes the stock.
 * Created parks the status outside its place and shows the stock from before the win; SlideIn
 * brings it in, ShowAddition sends the diamonds and starts the counter, and SlideOut takes it away
 * again. ShowStock serves both the first display and each step of the count, so the figure, the
 * full sign and the pig's pose stay in agreement.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI.Texts;

namespace Harborbite.Events.PiggyBank;

/// <summary>The small pig beside the win panel: diamonds fly into it, and its stock counts up.</summary>
public sealed class ActivityForPiggyBankClose : Component
{
    private const string Diamond = Template.Folder + "Activity/PiggyBankDiamond";
    private const int Diamonds = 4;
    private const float SlideSeconds = 0.5f;
    private const float FlySeconds = 0.9f;
    private const float Gap = 0.15f;
    private const float Height = 220;
    private const float Away = 700;
    private const float PigScale = 0.66f;

    [Child("Status")] private readonly Node status = null!;
    [Child("Status/Pig")] private readonly Puppet pig = null!;
    [Child("Status/Position")] private readonly Node mouth = null!;
    [Child("Status/Rate")] private readonly Label rate = null!;
    [Child("Status/Addition")] private readonly Label addition = null!;
    [Child("Status/Finish")] private readonly Node full = null!;
    [Child("Status/Stock/Text")] private readonly Label stock = null!;
    [Child("Status/Stock/Text")] private readonly JumpNumberText counter = null!;

    private Vector2 place;
    private string pose = "";

    private static ActivityForPiggyBankManager Bank => ActivityForPiggyBankManager.Instance;

    /// <summary>
    /// Relies on Created having stored the resting place, and waits half a second before it moves.
    /// </summary>
    public void SlideIn() => status.MoveAnchoredTo(place, SlideSeconds).Delayed(SlideSeconds).Eased(Ease.OutBack);

    public void SlideOut() => status.MoveAnchoredTo(place + Vector2.UnitX * Away, SlideSeconds).Eased(Ease.InBack);

    /// <summary>Shows what the win has put into the bank, which has had it since then.</summary>
    public void ShowAddition(Node source)
    {
        (int before, int added) = Bank.FromLevel;
        // A win that put nothing in, for instance into a full bank, leaves the old stock standing
        // without any animation.
        if (added == 0)
            return;
        addition.Text = $"+{added}";
        addition.Node.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
        Template diamond = Assets.Load<Template>(Diamond)!;
        for (int i = 0; i < Diamonds; i++)
            After(Gap * i, () => Fly(diamond.Instantiate(mouth), source));
        After(FlySeconds, () => VoiceManager.PlayPiggyBank());
        // The diamonds start 0.15 seconds apart and the last lands after 1.35 seconds; counting
        // begins at 1.5, once all are in.
        After(FlySeconds + Gap * Diamonds, () => counter.ChangeTargetWithAnim(before + added, ShowStock));
    }

    protected override void Created()
    {
        place = status.AnchoredPosition;
        status.AnchoredPosition += Vector2.UnitX * Away;
        rate.Text = $"x{Bank.GetPiggyBankRate()}";
        addition.Node.Scale = Vector2.Zero;
        ShowStock(Bank.FromLevel.Original);
        // Gives the counter its starting number, from which the later call counts up to the new
        // stock.
        counter.SetOldTarget(Bank.FromLevel.Original);
    }

    private void ShowStock(int value)
    {
        stock.Text = $"{value}";
        full.Active = value >= Bank.GetPiggyBankMax();
        // Counting calls this again and again, so the animation is played only when the pose
        // changes and does not restart at each number.
        if (pose == Bank.PoseOf(value))
            return;
        pose = Bank.PoseOf(value);
        pig.Play(pose);
    }

    private void Fly(Node diamond, Node source)
    {
        // The diamond is a child of the mouth, so its local zero is the goal. A local start of
        // (-300, 400) leads through (-150, 420).
        diamond.Position = source.Position;
        Vector2 start = diamond.LocalPosition;
        diamond.MoveLocalAlong([start / 2 + Vector2.UnitY * Height, Vector2.Zero], FlySeconds).Eased(Ease.InQuad).OnComplete(() =>
        {
            diamond.Destroy();
            // A bounce lasts 0.28 seconds but diamonds land every 0.15, so the previous one is
            // stopped first; each ends at the pig's normal scale.
            Tween.StopAll(pig.Node);
            pig.Node.ScaleThrough([(PigScale * 1.1f, 0.08f), (PigScale * 0.96f, 0.1f), (PigScale, 0.1f)]);
        });
    }
}
