using Harborbite.Engine.Loading;

namespace Harborbite.ConfigureTable;

/// <summary>Loads the tables and hands them out by class.</summary>
public static class CDManager
{
    public const string NamespaceName = "ConfigureTable";

    private static readonly PerStart<Dictionary<string, ConfigureData>?> tables = new();
    private static readonly PerStart<Dictionary<string, object>> handles = new(() => []);
    private static readonly PerStart<bool> isLoaded = new();

    /// <summary>The tables by name; null until the first load.</summary>
    public static IReadOnlyDictionary<string, ConfigureData>? Configuries => tables.Value;

    /// <summary>Objects that are made anew with each load, by the name of their class.</summary>
    public static IReadOnlyDictionary<string, object> ExtraConfigHandles => handles.Value;

    public static bool IsLoaded { get => isLoaded.Value; private set => isLoaded.Value = value; }

    /// <summary>The table, or null while it is not loaded.</summary>
    public static T? Data<T>() where T : ConfigTable => Configuries?.GetValueOrDefault(typeof(T).Name)?.GetTableDataRef<T>();

    /// <summary>The table, or while it is not loaded an empty one, whose lookups all answer "not held".</summary>
    public static T Table<T>() where T : ConfigTable, new() => Data<T>() ?? new T();

    public static T? ExtraHandle<T>() where T : class => ExtraConfigHandles.GetValueOrDefault(typeof(T).Name) as T;

    private static bool HoldsEveryTable => TableFormat.TableTypes.All(type => Configuries?.ContainsKey(type.Name) == true);

    public static bool IsConfigDataLoadComplete() => Configuries?.Values.All(table => table.IsLoaded) ?? false;

    /// <summary>Puts a table that was made in code in place, as if it had been loaded.</summary>
    public static T Put<T>(T table) where T : ConfigTable
    {
        Store(new ConfigureData(table));
        return table;
    }

    /// <summary>Has other threads decode the tables already, for a load that will come soon.</summary>
    public static void DecodeAhead() => Session.Get<TableDecoder>().Begin(FindTableAssets());

    /// <summary>Begins a load in steps: hand each asset to <see cref="LoadAysncPerTable"/>, then call <see cref="LoadAysncEnd"/>.</summary>
    public static List<TextAsset> LoadAysncBegin()
    {
        ForgetCipherTexts();
        var assets = FindTableAssets();
        Log.Info($"Exists Configure {assets.Count}");
        if (assets.Count > 0)
            tables.Value = [];
        Session.Get<TableDecoder>().Begin(assets);
        return assets;
    }

    public static bool LoadAysncPerTable(TextAsset asset) => ReadConfig(Path.GetFileNameWithoutExtension(asset.Path));

    /// <summary>Ends a load. Should a table be damaged or missing, those of an older bundle are loaded in place of them all.</summary>
    public static void LoadAysncEnd()
    {
        if (!HoldsEveryTable && TryLoadOlder())
            return;
        ExpansionActivityTable();
        ForgetCipherTexts();
        FinishLoading();
    }

    /// <summary>Takes over the <see cref="Configuries"/> of an earlier start in place of a load.</summary>
    public static void Adopt(IReadOnlyDictionary<string, ConfigureData> loaded)
    {
        tables.Value = new(loaded);
        FinishLoading();
    }

    /// <summary>Loads all tables at once. At the first that cannot be read it goes back to an older bundle, or stops.</summary>
    public static bool Load()
    {
        var assets = LoadAysncBegin();
        if (assets.Count == 0)
            return TryLoadOlder() || Fail("configure is null");
        if (!assets.TrueForAll(LoadAysncPerTable))
            return TryLoadOlder();
        LoadAysncEnd();
        return true;
    }

    /// <summary>Loads or replaces one table.</summary>
    public static bool LoadData(string tableName) =>
        Assets.Exists<TextAsset>(TableFormat.AssetPath(tableName)) ? ReadConfig(tableName) : Fail("configure is null");

    public static void Unload()
    {
        IsLoaded = false;
        tables.Value?.Clear();
    }

    public static void Reload()
    {
        Unload();
        Load();
    }

    private static bool TryLoadOlder() => Assets.Source.SetAside(TableFormat.BundleName) && Load();

    private static void FinishLoading()
    {
        handles.Value = new() { [nameof(ComboInfoTable)] = new ComboInfoTable() };
        IsLoaded = true;
    }

    private static bool ReadConfig(string name)
    {
        if (TableFormat.TypeNamed(name) is not { } type)
            return Fail("read file error");
        var data = new ConfigureData(type.Name);
        if (!data.Read())
            return Fail("read file error");
        try
        {
            Store(data);
            return true;
        }
        catch (Exception error)
        {
            // Its JSON is sound, but its rows are not what the lookups rely on.
            Log.Error(error, name);
            return false;
        }
    }

    private static void Store(ConfigureData data)
    {
        data.TableObject!.Init();
        data.TableObject.MakeDirectory();
        tables.Value ??= [];
        tables.Value[data.Name] = data;
    }

    private static void ExpansionActivityTable()
    {
        Data<IngredientInfoTable>()?.AddActivityInfoTable(Data<ActivityIngredientInfoTable>()?.Rows);
        Data<MachineInfoTable>()?.AddActivityInfoTable(Data<ActivityMachineInfoTable>()?.Rows);
        Data<DishInfoTable>()?.AddActivityInfoTable(Data<ActivityDishInfoTable>()?.Rows);
        Data<DishGroupInfoTable>()?.AddActivityInfoTable(Data<ActivityDishGroupInfoTable>()?.Rows);
        Data<LevelInfoTable>()?.AddActivityInfoTable(Data<ActivityLevelInfoTable>()?.Rows);
    }

    private static List<TextAsset> FindTableAssets() =>
        Assets.LoadAll<TextAsset>(TableFormat.BundleName).FindAll(asset => IsTableAsset(asset.Path));

    private static bool IsTableAsset(string path) => path.StartsWith(TableFormat.Folder, StringComparison.OrdinalIgnoreCase);

    /// <summary>They take megabytes, and a later load must see a newly downloaded bundle.</summary>
    private static void ForgetCipherTexts() => Assets.Forget(IsTableAsset);

    private static bool Fail(string message)
    {
        Log.Error(message);
        return false;
    }
}
