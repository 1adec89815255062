using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>From where on a feature is open.</summary>
public sealed class UnOpenFuncInfo
{
    public int id { get; init; }

    /// <summary>The feature is open in every later city, and in this one from <see cref="levels"/> on.</summary>
    [RefersTo(Referent.City)]
    public int mapID { get; init; }

    /// <summary>A main level; −1 hides the button, −99 announces it in grey.</summary>
    public int levels { get; init; }
}
