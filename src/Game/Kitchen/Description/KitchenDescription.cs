using System.Text.Json;
using System.Text.Json.Serialization;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Kitchen.Rules;

namespace Harborbite.Kitchen.Description;

/// <summary>
/// One restaurant's kitchen, as written in content/kitchens. Places are the pixels of a drawing of 1920 x 1080, with y pointing down.
/// A "*" in a picture's name stands for the upgrade level, and a "#" for a second one.
/// </summary>
public sealed class KitchenDescription : IAsset<KitchenDescription>
{
    /// <summary>The name of the object that holds the kitchen in its scene.</summary>
    public const string SceneObject = "Kitchen";

    private const int FirstCarefulCity = 4;

    private static readonly JsonSerializerOptions json = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };

    public static string Kind => "kitchen";

    public int Restaurant { get; set; }
    public int City { get; set; }

    /// <summary>The class that runs the level.</summary>
    public string Controller { get; set; } = "";

    /// <summary>The folder of the pictures whose names have no "/".</summary>
    public string Art { get; set; } = "";

    /// <summary>The pictures behind and before the customers.</summary>
    public string Back { get; set; } = "";

    public string Front { get; set; } = "";
    public Vector2 Bin { get; set; }
    public float BinScale { get; set; } = 1;

    /// <summary>Its folder has its own "bin-closed", "bin-open" and "bin-full".</summary>
    public bool OwnBin { get; set; }

    public List<DeviceSpec> Devices { get; set; } = [];
    public List<IngredientSpec> Ingredients { get; set; } = [];
    public List<GroupSpec> Groups { get; set; } = [];
    public List<LayoutSpec> Layouts { get; set; } = [];

    /// <summary>What joins a dish with one of these ingredients is shown by its <see cref="IngredientSpec.MultiLayers"/>.</summary>
    public List<int> SpecialIngredients { get; set; } = [];

    public CoversSpec Covers { get; set; } = new();
    public List<PartSpec> Parts { get; set; } = [];
    public List<MachineSpec> Machines { get; set; } = [];
    public List<RowSpec> Rows { get; set; } = [];
    public List<StationSpec> Stations { get; set; } = [];
    public TowerSpec? Tower { get; set; }
    public List<HintSpec> Hints { get; set; } = [];
    public List<StripSpec> Strips { get; set; } = [];

    /// <summary>An event sells none: its devices rise by themselves, and its ingredients have a single level.</summary>
    public bool SellsUpgrades => !Common.CheckIsActivityRegion(Restaurant);

    [JsonIgnore]
    public IEnumerable<DishSpec> Dishes => Groups.SelectMany(group => group.Dishes).Concat(Stacks);

    /// <summary>The dishes that the tower makes of several plates.</summary>
    [JsonIgnore]
    public IReadOnlyList<DishSpec> Stacks => field ??= [.. Tower?.StacksOf(Groups) ?? []];

    [JsonIgnore]
    public IEnumerable<FixtureSpec> Fixtures => [.. Machines, .. Rows, .. Stations, .. Tower is null ? [] : new[] { Tower }];

    [JsonIgnore]
    public KitchenRules Rules => field ??= new KitchenRules(this);

    public static string PathOf(int restaurant) => $"Kitchens/{restaurant}";

    public static KitchenDescription Of(int restaurant) =>
        Assets.Load<KitchenDescription>(PathOf(restaurant))
            ?? throw new InvalidOperationException($"Restaurant {restaurant} has no kitchen.");

    public static KitchenDescription Decode(string path, byte[] data) => JsonSerializer.Deserialize<KitchenDescription>(data, json)!;

    /// <summary>A place of the drawing in the scene's pixels, which count from the middle and upwards.</summary>
    public static Vector2 ToScene(Vector2 place) => Upright(place - View.ScreenSize / 2);

    /// <summary>A distance in the drawing as one in the scene.</summary>
    public static Vector2 Upright(Vector2 offset) => new(offset.X, 0 - offset.Y);

    public byte[] Encode() => JsonSerializer.SerializeToUtf8Bytes(this, json);

    public string PicturePath(string picture, int level = 1, int secondLevel = 1)
    {
        string path = picture.Contains('/') ? picture : $"{Art}/{picture}";
        return path.Replace("*", $"{level}").Replace("#", $"{secondLevel}");
    }

    public IEnumerable<string> PathsByLevel(string picture) =>
        from level in Enumerable.Range(1, Common.MaxVaildDeviceLv)
        from secondLevel in Enumerable.Range(1, picture.Contains('#') ? Common.MaxVaildDeviceLv : 1)
        select PicturePath(picture, level, secondLevel);

    public int DishId(int number) => 6000000 + City * 10000 + Restaurant * 100 + number;

    public DeviceSpec Device(int number) => Devices.First(device => device.Number == number);

    public IngredientSpec Ingredient(int number) => Ingredients.First(ingredient => ingredient.Number == number);

    /// <summary>The first dish group that uses the ingredient; 0 for none.</summary>
    public int GroupOf(int ingredient) => Groups.Find(group => group.Dishes.Exists(dish => dish.Of.Contains(ingredient)))?.Number ?? 0;

    public RowSpec Row(string name) => Rows.First(row => row.Name == name);

    /// <summary>The slots of a row that are open at each level of its device.</summary>
    public List<int> SlotsOf(RowSpec row) => row.Slots is [] ? Device(row.Device).Portions : row.Slots;

    /// <summary>The number of the device that gives a row's cook and burn seconds.</summary>
    public static int TimerOf(RowSpec row) => row.TimeOf > 0 ? row.TimeOf : row.Device;

    /// <summary>Food that stops halfway waits for a station's ingredient, not for a tap on its slot.</summary>
    public bool IsTurnedByStation(RowSpec row) => Stations.Exists(station => station.Turns && station.Onto.Contains(row.Name));

    public bool Burns(RowSpec row) => row.IsStove && Device(TimerOf(row)).BurnSeconds.Max() > 0;

    /// <summary>What takes a fixture's taps: itself or, for a row without a tap area, its machine. Null if nothing does.</summary>
    public SourceSpec? HandleOf(SourceSpec fixture) =>
        fixture.Tap is not null ? fixture : Machines.Find(machine => machine.IsHandle && machine.Row == fixture.Name);

    /// <summary>The city's main level from which a fixture is there.</summary>
    public int FirstLevelOf(FixtureSpec fixture)
    {
        int level = fixture switch
        {
            StationSpec station => FirstLevelOf(station.Ingredient),
            MachineSpec machine => Math.Max(Device(machine.Device).From, FirstLevelOf(machine.Makes)),
            RowSpec row => Device(row.Device).From,
            _ => 0,
        };
        return Math.Max(level, FirstLevelOf(fixture.ComesWith));
    }

    /// <summary>
    /// What a double tap throws out of a row. From the fourth city on, an impatient click costs nothing good: a stove only gives up what
    /// is burnt, and a workbench what still lacks something.
    /// </summary>
    public Throwing ThrowingFrom(RowSpec row)
    {
        if (row.Throws is { } described)
            return described;
        if (row.Serves || City < FirstCarefulCity)
            return Throwing.UnlessCooking;
        return row.Cooks ? Throwing.Burnt : Throwing.Unfinished;
    }

    /// <summary>The sound with which a row's work begins: its own or, if it has none, that of the machine that takes its taps.</summary>
    public int SoundOf(RowSpec row)
    {
        if (row.Sound > 0)
            return row.Sound;
        return HandleOf(row) is MachineSpec { Pours: null } machine ? machine.Sound : 0;
    }

    /// <summary>The main level from which a dish of a group is ordered.</summary>
    public int FirstLevelOf(DishSpec dish, GroupSpec group)
    {
        IEnumerable<int> ofIngredients = dish.Of.Select(FirstLevelOf);
        IEnumerable<int> ofDevices = group.Devices.Select(device => Device(device).From);
        return ofIngredients.Concat(ofDevices).Append(dish.From).Max();
    }

    private int FirstLevelOf(int ingredient) => ingredient == 0 ? 0 : Ingredient(ingredient).From;
}
