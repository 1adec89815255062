/*
 * Fills in a won reward's picture and count, then fades the panel in while its title, star and
 * prompt grow one after another. Show and Hide only change what is seen and IsShown; neither adds
 * the reward to the player's save. Flight starts at the picture, so it belongs to the prize shown
 * last.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.UI.Widgets;

namespace Harborbite.Retention.Slots;

/// <summary>The prize for three alike, which stands in front of the machine until the player takes it.</summary>
public sealed class SlotPrize : Component
{
    private const float GrowSeconds = 0.5f;
    private const float StarDelay = 0.3f;
    /// <summary>
    /// Counted from Show, like the star's delay: the star is full at 0.3 + 0.5 = 0.8 s, the prompt
    /// at 1.5 + 0.5 = 2 s.
    /// </summary>
    private const float ContinueDelay = 1.5f;

    [Child("Title")] private readonly Node title = null!;
    [Child("AllScale/StarParent")] private readonly Node star = null!;
    [Child("AllScale/StarParent/Item")] private readonly Image picture = null!;
    [Child("AllScale/StarParent/CountTxt")] private readonly Label count = null!;
    [Child("tocontinue")] private readonly Node toContinue = null!;

    public bool IsShown { get; private set; }

    /// <summary>The prize's way from here to its counter.</summary>
    public Flight Flight => Flight.From(picture.Node) with { Icons = IconCount.FewCoins };

    public void Show(Reward prize)
    {
        picture.Sprite = ItemIcons.Of(prize.Item, PlayerRuntimeData.CanSelectWorld());
        count.Text = $"x  {prize.Count}";
        IsShown = true;
        Node.ShowWithFade(true);
        // Hide leaves the scales as they are, so without this reset a second prize would appear at
        // full size instead of growing.
        title.Scale = Vector2.Zero;
        star.Scale = Vector2.Zero;
        toContinue.Scale = Vector2.Zero;
        title.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack);
        star.ScaleTo(1.2f, GrowSeconds).Delayed(StarDelay).Eased(Ease.OutElastic);
        toContinue.ScaleTo(1, GrowSeconds).Delayed(ContinueDelay);
        VoiceManager.PlayGameWin();
    }

    public void Hide()
    {
        IsShown = false;
        Node.ShowWithFade(false);
    }
}
