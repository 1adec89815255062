namespace Harborbite.ConfigureTable;

/// <summary>The rewards of the player's cooking levels, the first level first.</summary>
public sealed class CookingLevelInfoTable : ConfigTable<CookingLevelInfo>
{
    public int GetLevelTreasureBox(int level) => RowAt(level)?.rewardId ?? -1;
}
