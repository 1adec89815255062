using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>The shop.</summary>
[NotYet]
public sealed class ShopPanel : WinBase
{
    public List<Node> GetTargetTransform() => [];
}
