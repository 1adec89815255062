using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One entry of the shop.</summary>
public sealed class StoreInfo
{
    /// <summary>Category × 100 + position: 1 boosters, 2 diamond packs.</summary>
    public int id { get; init; }

    /// <summary>The place among the boosters, lower first.</summary>
    public int display { get; init; }

    /// <summary>A <see cref="StoreInfoTable.StoreItemFlag"/>.</summary>
    public int flag { get; init; }

    [RefersTo(Referent.Item)]
    public int itemId { get; init; }

    public int picId { get; init; }
    public int itemCount { get; init; }

    /// <summary>In diamonds, before any discount.</summary>
    public int price { get; init; }

    [RefersToText]
    public int textId { get; init; }

    /// <summary>Extra diamonds on the first purchase of a pack.</summary>
    public int bonus { get; init; }

    [RefersTo(Referent.Item)]
    public int giftId { get; init; }

    public int giftCount { get; init; }

    /// <summary>Above 0: buying the pack ends the advertisements between levels.</summary>
    public int noAD { get; init; }
}
