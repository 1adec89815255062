namespace Harborbite.City.Upgrades;

/// <summary>Whether upgrades cost diamonds too.</summary>
public static class DiamondUpgrades
{
    extension(Global)
    {
        /// <summary>A map keeps the switch as it found it, so that prices do not change before the player's eyes.</summary>
        public static bool GetIsNeedDiamondUpgrade() => MainSceneManager.instance?.IsNeedDiamondUpgrade ?? Global.IsNeedDiamondUpgrade;
    }
}
