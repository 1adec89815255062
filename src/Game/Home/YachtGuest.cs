using Harborbite.Save;

namespace Harborbite.Home;

/// <summary>Something that stands in a room as soon as the player owns one of its items, as the cat and its basket do.</summary>
public sealed class YachtGuest : Component
{
    public int[] Items { get; set; } = [];

    public bool IsOwned => Items.Any(PlayerRuntimeData.Owns);
}
