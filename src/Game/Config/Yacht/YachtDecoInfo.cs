namespace Harborbite.ConfigureTable;

/// <summary>One piece of furniture on the yacht.</summary>
public sealed class YachtDecoInfo
{
    public int id { get; init; }
    public int roomId { get; init; }

    /// <summary>Skin n is called this, "_" and n.</summary>
    public string name { get; init; } = "";

    /// <summary>Shown even before its room is unlocked.</summary>
    public bool initial { get; init; }

    /// <summary>Uses a day: the free spins of the slot machine.</summary>
    public int count { get; init; }

    /// <summary>The price of each skin; −1 marks none.</summary>
    public List<int> diamond { get; init; } = [];

    /// <summary>1: selecting it plays a highlight; 2: changing its skin plays the replace animation.</summary>
    public int animType { get; init; }

    /// <summary>1: changing its skin plays an effect of its own.</summary>
    public int showEffects { get; init; }
}
