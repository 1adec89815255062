using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One picture that the player can choose for the profile.</summary>
public sealed class HeadImageInfo
{
    public int id { get; init; }
    public int unlock { get; init; }

    /// <summary>The item that unlocks it; −1 for none.</summary>
    [RefersTo(Referent.Item)]
    public int itemID { get; init; }

    /// <summary>The name of the picture.</summary>
    public string route { get; init; } = "";

    /// <summary>The name of its animated form; empty for none.</summary>
    public string dAvatar { get; init; } = "";
}
