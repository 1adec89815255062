using Harborbite.Core.Utilities;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Level.Customers;

/// <summary>All that stands beside a customer: the order's bubble, the patience bar and the tip.</summary>
public sealed class CustomerDisplay : Component
{
    private const float HideSeconds = 0.1f;
    private const float CloseSeconds = 0.22f;
    private const float BigTipFrom = 0.75f;

    [Child("MenuCanvas/MenuBGImg")] private readonly OrderBubble bubble = null!;
    [Child("SatisfactionCanvas/SatisfactionBg")] private readonly PatienceBar bar = null!;
    [Child("MenuCanvas/PayGold")] private readonly Node payGold = null!;

    private TipPopup? uiTip;

    public Template TipPrefab { get; set; } = null!;

    public Template BigTipPrefab { get; set; } = null!;

    /// <summary>Its place beside the customer; a mirrored restaurant has it on the other side.</summary>
    public Vector2 UIPositon { get; set; }

    public OrderBubble Bubble => bubble;

    public PatienceBar Bar => bar;

    /// <summary>Readies it for a new visit, with nothing to see yet.</summary>
    public void Reset(bool isMirrored)
    {
        Tween.StopAll(Node);
        var side = new Vector2(isMirrored ? -1 : 1, 1);
        Node.Active = true;
        Node.Scale = side;
        Node.LocalPosition = UIPositon * side;
        bubble.Reset(isMirrored);
        bar.Reset();
    }

    public void Open(Action opened)
    {
        bubble.Open(opened);
        bar.Node.Active = true;
    }

    public void Hide() => ShrinkTo(Node.Scale with { Y = 0 }, HideSeconds, Ease.OutQuad);

    /// <summary>Puts away the order of a customer who has all of it: it swells a little and shrinks into the bubble's foot.</summary>
    public void Close() => ShrinkTo(Vector2.Zero, CloseSeconds, Ease.InBack);

    /// <summary>Lays the tip on the counter; a well-served customer does it with a shower of coins.</summary>
    public void PayTipAnimation(int tip)
    {
        uiTip = PoolTools.GetInstance().GetObj(bar.Value >= BigTipFrom ? BigTipPrefab : TipPrefab).Require<TipPopup>();
        uiTip.Show(tip, payGold.ScreenPosition);
    }

    /// <summary>Gives back what was borrowed for the visit.</summary>
    public void Clear()
    {
        bubble.Clear();
        if (uiTip.IsAlive())
            PoolTools.GetInstance().RecycleObj(uiTip.Node);
        uiTip = null;
    }

    private void ShrinkTo(Vector2 scale, float seconds, Ease ease)
    {
        if (Node.Active && !Tween.IsRunning(Node))
            Node.ScaleTo(scale, seconds).Eased(ease).OnComplete(() => Node.Active = false);
    }
}
