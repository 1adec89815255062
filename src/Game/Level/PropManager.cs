namespace Harborbite.Level;

/// <summary>The boosters: their counts, their use and their effects in a level.</summary>
public static partial class PropManager
{
    [NotYet]
    public static int GetPropCount(int propId) => 0;
}
