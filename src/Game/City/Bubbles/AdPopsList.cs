namespace Harborbite.City.Bubbles;

/// <summary>The reward of one bubble: its kind, its amount and its item.</summary>
public readonly record struct AdPopStruct(int type, int num, int propId);

/// <summary>The reward bubbles that stand on the maps in this run.</summary>
public static class AdPopsList
{
    private static readonly PerStart<List<AdPopStruct>> standing = new(() => []);

    public static List<AdPopStruct> m_AdPopsList => standing.Value;

    /// <summary>Forgets the first bubble of a kind, which has paid out or was dismissed.</summary>
    public static void Remove(int type)
    {
        int index = m_AdPopsList.FindIndex(reward => reward.type == type);
        if (index >= 0)
            m_AdPopsList.RemoveAt(index);
    }
}
