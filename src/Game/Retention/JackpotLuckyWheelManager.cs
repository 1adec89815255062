namespace Harborbite.Retention;

/// <summary>The wheel that a row of wins lets the player spin.</summary>
[NotYet]
public sealed class JackpotLuckyWheelManager : Singleton<JackpotLuckyWheelManager>
{
    public void RestaurantGameDoneProcess(bool isWin)
    {
    }
}
