namespace Harborbite.Level;

/// <summary>The boosters: their counts, their use and their effects in a level.</summary>
public static partial class PropManager
{
    private static readonly PerStart<bool> isUseSuperHeart = new();

    /// <summary>A super heart runs: levels cost no hearts.</summary>
    public static ref bool IsUseSuperHeart => ref isUseSuperHeart.Value;

    private static readonly PerStart<Signal> ruzSkinGained = new(() => new Signal());

    /// <summary>Raised when the player gains the heroine's skin item; its listeners are dropped after that.</summary>
    public static Signal IsUsingProp_RuzSkin => ruzSkinGained.Value;

    public static bool HaveProp(int propId) => GetPropCount(propId) > 0;

    [NotYet]
    public static int GetPropCount(int propId) => 0;

    /// <summary>Gives the player an item of any kind, and saves.</summary>
    [NotYet]
    public static bool AddProp(int propId, int count, bool useSuperHeart) => false;
}
