namespace Harborbite.Retention;

/// <summary>The season pass.</summary>
[NotYet]
public sealed class BattlePassActivity : Singleton<BattlePassActivity>
{
    public enum ActivityType { Normal, Pet, Christmas }

    public int GetBattlePassWinScore(int levelID) => 0;

    public bool CheckBattlePassIsFirstWin(int levelID) => false;

    public void SetIsFirstLevel(bool state)
    {
    }

    public void CheckUpdateBattlePassFirstWinList(int levelID)
    {
    }

    public void CheckActivityScore(int addScore)
    {
    }

    public bool CheckActivityNotTimeOut() => false;

    public bool CheckIfActivityNotTimeOut() => false;

    public bool CheckIsFirstLevel() => false;

    public bool GetBattlePassDataTicksState() => false;

    public string GetPurchaseDialogName() => Common.BattlePassPurchaseDialog;

    public bool CheckNeedShowNotice() => false;

    public int GetActivityType() => 0;

    public int GetBattlePassCurLevel() => 0;

    public void initBattlePassInfo(string seasonEventInfoStr)
    {
    }
}
