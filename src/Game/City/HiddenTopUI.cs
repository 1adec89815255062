namespace Harborbite.City;

/// <summary>Chooses which counters a status bar shows.</summary>
[NotYet]
public sealed class HiddenTopUI : Component
{
    /// <summary>Shows the counters that a panel needs or, given a kind of scene, the whole bar.</summary>
    public void PanelNameToHidde2(string name)
    {
    }

    public void RewardsHidden(int gold, int diamond, int ticket, int power)
    {
    }

    public void ChoseImgIncludeSpecial(RewardItemInfo propInfo, IReadOnlyList<HUDType> Types)
    {
    }
}

/// <summary>The counters of a status bar.</summary>
public enum HUDType { Gold = 1, Diamond, Power, Ticket, Multifarious }
