/*
 * Spreads the making of decorations over frames so that no single frame bears them all. Holders
 * register through AddToManager, which files them by priority and starts the LoadAll routine
 * unless it is running. The routine empties the lowest priority number first and ends when no list
 * is left; the next registration starts it again.
 */
namespace Harborbite.City.Decorations;

/// <summary>Makes the maps' decorations, one a frame: by priority, and within one the newest first.</summary>
public sealed class MapDelayLoadManager : Component
{
    /// <summary>One above the last priority.</summary>
    public const int MaxPrior = 4;

    private static readonly PerStart<MapDelayLoadManager?> instance = new();

    private readonly SortedDictionary<int, List<MapDelayLoadObject>> items = [];
    private bool isLoading;

    public static MapDelayLoadManager Instance
    {
        get
        {
            // Makes a new manager on first use, and again if the old one has been destroyed.
            if (!instance.Value.IsAlive())
                instance.Value = new Node(nameof(MapDelayLoadManager)).Add<MapDelayLoadManager>();
            return instance.Value;
        }
    }

    protected override void Created() => Node.MakePersistent();

    public void AddToManager(MapDelayLoadObject holder, int priority)
    {
        // A holder stands in one list at most, so adding it again moves it and cannot load it
        // twice.
        Remove(holder);
        items.TryAdd(priority, []);
        items[priority].Add(holder);
        BeginLoad();
    }

    public bool Remove(MapDelayLoadObject holder)
    {
        foreach (List<MapDelayLoadObject> holders in items.Values)
        {
            if (holders.Remove(holder))
                return true;
        }
        return false;
    }

    public void BeginLoad()
    {
        if (!isLoading)
            Run(LoadAll());
    }

    private IEnumerator<Wait> LoadAll()
    {
        isLoading = true;
        while (items.Count > 0)
        {
            (int priority, List<MapDelayLoadObject> holders) = items.First();
            // The list is read anew after each frame, so holders added meanwhile are taken too. A
            // more urgent priority that arrives now waits until this list is empty.
            while (holders is [.., var next])
            {
                holders.Remove(next);
                next.Alive()?.Load();
                yield return Wait.Frame;
            }

            // No frame passes between finding the list empty and removing it, so no new holder can
            // be lost with it.
            items.Remove(priority);
            yield return Wait.Frame;
        }

        isLoading = false;
    }
}
