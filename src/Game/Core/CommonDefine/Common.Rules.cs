using Harborbite.Level;

namespace Harborbite.Core.CommonDefine;

// Limits that depend on the player and the tables.
public static partial class Common
{
    private const int LargerHeartsItem = 101601;

    public static int GetPlayerMaxEnergy() => PropManager.GetPropCount(LargerHeartsItem) >= 1 ? PlayerUPMaxEnergy : PlayerMaxEnergy;
}
