using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Harborbite.Save;

namespace Harborbite.City.Decorations;

/// <summary>Holds the place of a decoration that is made a few frames later, so that the map opens quickly.</summary>
public class MapDelayLoadObject : Component
{
    /// <summary>The section of the map; see <see cref="SectionOf"/>.</summary>
    public int Id { get; set; }

    /// <summary>Above 0, the drawing order that the decoration gets.</summary>
    public int SortingOrder { get; set; } = -1;

    public Template? DecorationTemplate { get; set; }

    public int Prior { get; private set; }

    public static int SectionOf(int level) => level / LevelInfoTable.LevelsPerBlock + 1;

    protected override void Start()
    {
        Prior = GetPrior();
        MapDelayLoadManager.Instance.AddToManager(this, Prior);
    }

    /// <summary>1 in the section of the selected level, 2 beside it, 3 elsewhere.</summary>
    public virtual int GetPrior() =>
        Math.Min(1 + Math.Abs(Id - SectionOf(PlayerRuntimeData.PlayerSelectedLevel)), MapDelayLoadManager.MaxPrior - 1);

    public bool Load()
    {
        if (DecorationTemplate?.Instantiate(Node) is not { } decoration)
        {
            Log.Error($" Miss! {Node.Name}");
            return false;
        }

        decoration.MoveToBack();
        if (SortingOrder > 0)
            decoration.Order = SortingOrder;
        return true;
    }
}
