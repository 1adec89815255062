using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>What a finished city's gold buys, for a limited time.</summary>
public sealed class CityGoldExchangeInfo
{
    public int id { get; init; }

    [RefersTo(Referent.City)]
    public int cityId { get; init; }

    /// <summary>How long the exchange stays open, in seconds.</summary>
    public int countdownTime { get; init; }

    public List<ExchangeItem> ExchangeItemList { get; init; } = [];
}

/// <summary>One offer of a gold exchange.</summary>
public sealed class ExchangeItem
{
    [RefersTo(Referent.Item)]
    public int id { get; init; }

    public int firstPrice { get; init; }
    public int secondPrice { get; init; }
    public int thirdPrice { get; init; }

    /// <summary>The price from the fourth purchase on.</summary>
    public int finalPrice { get; init; }

    public int stock { get; init; }

    /// <summary>1: taken by watching an advertisement.</summary>
    public int isAds { get; init; }
}
