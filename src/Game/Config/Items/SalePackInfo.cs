using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One pack that an offer sells through the store. Its price is the store's.</summary>
public sealed class SalePackInfo
{
    /// <summary>Its name in the store.</summary>
    public string product { get; init; } = "";

    /// <summary>The offer that sells it.</summary>
    public string offer { get; init; } = "";

    [RefersToText]
    public int textId { get; init; }

    /// <summary>The heap of goods on its card.</summary>
    public string picture { get; init; } = "";

    /// <summary>By how much the price is lower than the one that is struck out, in percent.</summary>
    public int discount { get; init; }

    [RefersTo(Referent.Package)]
    public int package { get; init; }
}
