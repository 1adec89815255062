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

    public void EndActive()
    {
    }

    public void SetExchangeTime(int time)
    {
    }
}
