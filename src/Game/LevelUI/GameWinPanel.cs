/*
 * Takes a won level's payout figures through FillInfo, whose empty body leaves the panel unchanged
 * by a call.
 */
using Harborbite.UI;

namespace Harborbite.LevelUI;

/// <summary>What a won level has paid.</summary>
[NotYet]
public sealed class GameWinPanel : WinBase
{
    public void FillInfo(
        int Golds, int Tips, int Diamonds, int ComboGolds, int Star, int Key, bool IsDoubleGolds, int lvDiff, bool isPriorityAct, int tokensID, int tokensCount)
    {
    }
}
