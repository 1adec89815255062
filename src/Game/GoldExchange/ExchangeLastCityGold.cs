namespace Harborbite.GoldExchange;

/// <summary>What the parts of the exchange of a finished city's gold share.</summary>
public static class ExchangeLastCityGold
{
    /// <summary>The state of a city's exchange.</summary>
    public enum EActivateState
    {
        AS_Inactive,
        AS_Using,
        AS_Activated,
        AS_Skip,
        AS_None,
    }
}
