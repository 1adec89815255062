namespace Harborbite.Home;

/// <summary>A piece of the yacht's furniture.</summary>
[NotYet]
public sealed class YachtItem : Component
{
    public int ItemID { get; set; }
}
