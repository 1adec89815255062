namespace Harborbite.Retention;

/// <summary>The wheel that a row of wins lets the player spin.</summary>
[NotYet]
public sealed class JackpotLuckyWheelManager : Singleton<JackpotLuckyWheelManager>
{
    public void RestaurantGameDoneProcess(bool isWin)
    {
    }

    public bool CheckIfTimeOut() => true;

    public bool CheckIfCanDisplayLuckyWheel() => false;

    public bool CheckNeedOpenDiscontinueRemindPanel() => false;

    public int GetVezevSequenWinTimes() => 0;

    public int GetNeedWinTotalCount() => 10;

    public void DDNAInfoSetJackpotInfo(string json)
    {
    }
}
