using Harborbite.Save;
using static Harborbite.Home.ExchangeLastCityGold;

namespace Harborbite.Home;

/// <summary>The time-limited exchange of a finished city's gold.</summary>
[NotYet]
public sealed class ExchangeLastCityGoldManager : Singleton<ExchangeLastCityGoldManager>
{
    private static readonly PerStart<int> secondsLeft = new();

    /// <summary>The seconds left of the exchange in use.</summary>
    public static ref int ExchangeActivityTime => ref secondsLeft.Value;

    /// <summary>The city whose exchange is in use, or 0.</summary>
    public int ActivityCityID => 0;

    public void Init()
    {
    }

    /// <summary>Ends the exchange in use.</summary>
    public void EndActive() => PlayerRuntimeData.GetPlayerLastCityExchange()?.ExchangeList
        .Find(exchange => exchange.activateState == (int)EActivateState.AS_Using)?.activateState = (int)EActivateState.AS_Activated;

    public void SetExchangeTime(int time)
    {
    }

    public bool CanAutoOpenPanel(int city) => false;

    public void BeginActiveByCityID(int city)
    {
    }
}
