using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One item that the player can own: a booster, a currency or a special.</summary>
public sealed class BoosterInfo
{
    public int id { get; init; }

    /// <summary>An <see cref="EItemType"/>, or 19 for a festival currency and 20 for a skin of the heroine.</summary>
    public int type { get; init; }

    /// <summary>The <see cref="EItemType"/> under which it is listed.</summary>
    public int DisplayType { get; init; }

    [RefersToText]
    public int textId { get; init; }

    [RefersToText]
    public int desTextId { get; init; }

    /// <summary>How many the player is given at its unlock level.</summary>
    public int defaultCount { get; init; }

    /// <summary>The id of the level that unlocks it; 1 from the start, 0 never.</summary>
    public int minLevel { get; init; }

    /// <summary>The seconds that one timed booster adds.</summary>
    public int durationTime { get; init; }

    public Effect effect { get; init; } = new();
    public string? storeImg { get; init; }
    public string useImg { get; init; } = "";

    [RefersToText]
    public int UnlockTextId { get; init; }

    public string dynamicIcon { get; init; } = "";
}

/// <summary>An item and its amount: what every reward is made of.</summary>
public sealed class BonusItem
{
    [RefersTo(Referent.Item)]
    public int itemId { get; set; }

    /// <summary>The amount.</summary>
    public int param { get; set; }
}
