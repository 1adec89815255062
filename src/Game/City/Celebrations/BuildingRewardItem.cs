using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;

namespace Harborbite.City.Celebrations;

/// <summary>One reward of a celebration, in a frame.</summary>
public sealed class BuildingRewardItem : RewardItem
{
    [Child("ItemImg")] private readonly Image itemImg = null!;

    protected override Image RewardImg => itemImg;

    /// <summary>Shrinks away, and answers where on the screen its icon was.</summary>
    public Vector2 Leave()
    {
        Tween.StopAll(Node);
        Node.ScaleTo(0.7f, 0.2f);
        Node.FadeTo(0, 0.1f).Delayed(0.15f);
        return itemImg.Node.ScreenPosition;
    }
}
