namespace Harborbite.Online;

/// <summary>The log of what the player spends.</summary>
[NotYet]
public sealed class HbLog : Singleton<HbLog>
{
    public void LogCost(int exType, int tarType, int exID, int tarID, int exCount, int tarCount)
    {
    }
}
