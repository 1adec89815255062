using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One decoration of the festival floor.</summary>
public sealed class ActivityYachtDecoInfo
{
    public int id { get; init; }

    /// <summary>Its skins, by the index of the festival that offers them.</summary>
    public List<Typeactivity> typeActivity { get; init; } = [];
}

/// <summary>One skin of a festival decoration.</summary>
public sealed class Typeactivity
{
    /// <summary>The item whose owner has the skin.</summary>
    [RefersTo(Referent.Item)]
    public int itemId { get; init; }

    /// <summary>The price in the festival currency.</summary>
    public int quantity { get; init; }

    public string iconPath { get; init; } = "";
    public string decorationAddress { get; init; } = "";
    public int decorativeType { get; init; }
}

/// <summary>A decoration with the skin that one festival offers for it.</summary>
public sealed record SingleActivityYachtDecoInfo(int id, Typeactivity typeActivity);
