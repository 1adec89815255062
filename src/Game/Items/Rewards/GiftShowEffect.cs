/*
 * Runs a gift box from its entrance to its own removal. Creation locks panel opening and keeps the
 * button dead; PlayGiftAnim must follow, since it frees both once the box has come in. A click
 * opens the box, and ShowGift invokes the callback when the opening animation has run its length,
 * so the callback has to be set by then.
 */
using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Items.Rewards;

/// <summary>A gift box that a feature lays over its own panel: it waits for a click, opens, calls back and goes.</summary>
public sealed class GiftShowEffect : Component
{
    private const float FadeSeconds = 0.5f;
    private const float SecondsAfterClick = 2.75f;

    [Child("AnimPos")] private readonly Node stage = null!;
    [Child("AnimPos/GiftDBAnim")] private readonly GiftBox box = null!;
    [Child("AnimPos/ColorBelt")] private readonly Node ColorBelt = null!;
    [Child("AnimPos/ItemSparkleYellow")] private readonly Particles bgEffect = null!;
    [Child("BgImg")] private readonly Button Bgbtn = null!;

    private Action? showGiftCallback;

    public void PlayGiftAnim(int id)
    {
        box.BounceIn(id);
        // At 0.6 - 0.2 = 0.4 seconds the idle motion takes over from the end of the bounce, and
        // clicks count from then on.
        After(GiftBox.BounceInSeconds - 0.2f, () =>
        {
            box.Idle();
            LockInput(false);
            Bgbtn.Interactable = true;
        });
    }

    public void SetShowGiftCallback(Action? callback) => showGiftCallback = callback;

    public void OnClickGiftBox()
    {
        Bgbtn.Interactable = false;
        bgEffect.Stop();
        After(box.Open(), ShowGift);
        // The time runs from the click, so an opening of up to 2.25 seconds leaves the half-second
        // fades room to finish.
        Node.DestroyAfter(SecondsAfterClick);
    }

    protected override void Created()
    {
        LockInput(true);
        Bgbtn.Interactable = false;
        Bgbtn.Node.Opacity = 0;
        Bgbtn.Node.FadeTo(1, FadeSeconds);
        stage.Scale = Vector2.Zero;
        stage.ScaleTo(1, FadeSeconds).Eased(Ease.OutBack);
    }

    private void ShowGift()
    {
        ColorBelt.Active = true;
        Bgbtn.Node.FadeTo(0, FadeSeconds);
        box.Node.FadeTo(0, FadeSeconds).OnComplete(() => box.Node.Active = false);
        showGiftCallback?.Invoke();
    }

    private void LockInput(bool locked) => TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, this, enable: !locked);
}
