using Harborbite.ConfigureTable;
using Harborbite.UI;

namespace Harborbite.Shop;

public enum PromptType { NotEnoughDiamonds = 1 }

/// <summary>Says what is missing for a purchase and leads to the shop.</summary>
[NotYet]
public sealed class PromptPanel : WinBase
{
    public void SetInfo(PromptType type, int missing, int itemID, Action? wish)
    {
    }
}
