namespace Harborbite.UI.Rewards;

/// <summary>Where flying icons start, and how they are sorted. With none of the switches they are scattered around their parent.</summary>
public sealed class FlyItemData
{
    /// <summary>At today's slot of the login calendar.</summary>
    public bool isDaily { get; set; }

    /// <summary>At the parent.</summary>
    public bool isAd { get; set; }

    /// <summary>At <see cref="shopPropPos"/>.</summary>
    public bool isShopBuy { get; set; }

    /// <summary>Each reward at its own place in <see cref="propsPos"/>.</summary>
    public bool isBuildAward { get; set; }

    /// <summary>The order during the flight; below 1 leaves it alone.</summary>
    public int startOrder { get; set; } = -1;

    /// <summary>The order of the trail after the icon has faded.</summary>
    public int endOrder { get; set; } = -1;

    public Vector2 shopPropPos { get; set; }

    public List<Vector2>? propsPos { get; set; }
}
