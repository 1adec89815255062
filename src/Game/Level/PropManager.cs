namespace Harborbite.Level;

/// <summary>The boosters: their counts, their use and their effects in a level.</summary>
public static partial class PropManager
{
    private static readonly PerStart<Signal> ruzSkinGained = new(() => new Signal());

    /// <summary>Raised when the player gains the heroine's skin item; its listeners are dropped after that.</summary>
    public static Signal IsUsingProp_RuzSkin => ruzSkinGained.Value;

    public static bool HaveProp(int propId) => GetPropCount(propId) > 0;

    [NotYet]
    public static int GetPropCount(int propId) => 0;
}
