using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The skins of a piece of furniture.</summary>
[NotYet]
public sealed class HomeItemSkinDialog : WinBase
{
    public IReadOnlyList<Node> SkinItems => [];

    public void FillInfo(int itemId)
    {
    }
}
