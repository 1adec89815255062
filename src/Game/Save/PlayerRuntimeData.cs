using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// The player's lasting state: the record, its loading and saving, and the progress and money that everything else counts on. Until a
/// save is loaded, changes do nothing and questions get a fixed answer. All other operations on the record are extensions, in classes
/// that end in "Save": those that many folders need lie beside this one, the others in the folder that they belong to.
/// </summary>
public static partial class PlayerRuntimeData
{
    private const int RememberedIds = 100;

    /// <summary>The live record; null until <see cref="Load"/> has run.</summary>
    public static ref TmSaveData.TableItem? SaveDataRef => ref Shared.SaveDataRef;

    /// <summary>The cloud copy, once it was fetched.</summary>
    public static ref TmSaveData.TableItem? ServerData => ref Shared.ServerData;

    /// <summary>The fruit that an event level's combo can show, by kind.</summary>
    public static IReadOnlyList<string> contFuritName { get; } =
        ["Pepper", "Apple", "Strawberry", "Cherry", "Tomato", "Banane", "Pear", "Nectarine"];

    // What one scene leaves for the next; none of it is saved.
    public static ref int WaitFinishPanelAdWatchedNum => ref Shared.WaitFinishPanelAdWatchedNum;
    public static ref int DebugActivityType => ref Shared.DebugActivityType;
    public static ref bool DebugActivityEnable => ref Shared.DebugActivityEnable;

    internal static string NowText => SaveDates.ToText(Global.GetLocalTime());
    internal static MachineInfoTable MachineTable => CDManager.Table<MachineInfoTable>();

    private static SharedState Shared => Session.Get<SharedState>();
    private static LevelInfoTable AllLevels => CDManager.Table<LevelInfoTable>();
    private static CityInfoTable CityTable => CDManager.Table<CityInfoTable>();
    private static IngredientInfoTable IngredientTable => CDManager.Table<IngredientInfoTable>();

    /// <summary>A balance within its limits; sums come in as <see cref="long"/> so that they cannot wrap.</summary>
    internal static int ClampBalance(long amount) => (int)Math.Clamp(amount, 0, Common.PlayerMaxAssets);

    internal static int Bit(int position) => 1 << position;

    /// <summary>Adds what the record has been given from outside, so that it is not given again.</summary>
    internal static List<string> Remember(List<string>? latest, string id) => [.. (latest ?? []).Append(id).TakeLast(RememberedIds)];

    internal static int SaturatingSum(int count, int amount) => int.CreateSaturating((long)count + amount);

    /// <summary>Appends the value unless the list has it, and tells whether it did.</summary>
    internal static bool AddOnce(List<int> list, int value)
    {
        if (list.Contains(value))
            return false;
        list.Add(value);
        return true;
    }

    internal static void PadTo<T>(List<T> list, int length)
        where T : struct
    {
        while (list.Count < length)
            list.Add(default);
    }

    private sealed class SharedState
    {
        public TmSaveData.TableItem? SaveDataRef;
        public TmSaveData.TableItem? ServerData;
        public int WaitFinishPanelAdWatchedNum;
        public int DebugActivityType;
        public bool DebugActivityEnable;
    }
}
