using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Resources;
using Harborbite.Save;

namespace Harborbite.World;

/// <summary>What a city is to the player.</summary>
public enum CityState
{
    /// <summary>The game lacks the map or a kitchen of this city, or of one before it.</summary>
    NotOpenYet,

    /// <summary>Keys of the city before it are missing.</summary>
    Locked,

    /// <summary>The ship may sail there for the first time.</summary>
    Ready,
    Reached,
}

/// <summary>A city of the world map: its button beside the globe, and its landmark on it.</summary>
public sealed class CityPin : Component
{
    private const float ReadyPulse = 1.12f;
    private const float PulseSeconds = 0.6f;

    [Child("Emblem")] private readonly Image emblem = null!;
    [Child("Lock")] private readonly Node padlock = null!;
    [Child("Name")] private readonly Label cityName = null!;
    [Child("Keys")] private readonly Node keys = null!;
    [Child("Keys/Text")] private readonly Label keyCount = null!;
    [Child("Ready")] private readonly Node sparkles = null!;

    public int City { get; set; }

    public Sprite Landmark { get; set; } = null!;

    /// <summary>Where the landmark stands, in the pixels of the globe's map.</summary>
    public Vector2 Place { get; set; }

    /// <summary>The sea route from the berth of the city before, in the same pixels. Its last point is this city's berth.</summary>
    public Vector2[] Route { get; set; } = [];

    public Vector2 Berth => Route[^1];

    public CityState State
    {
        get
        {
            if (!Enumerable.Range(1, City).All(IsInGame))
                return CityState.NotOpenYet;
            if (City <= PlayerRuntimeData.EnableWorldMapCity())
                return CityState.Reached;
            bool hasAllKeys = PlayerRuntimeData.PlayerKeysInCity(City - 1) >= KeysOf(City - 1);
            return hasAllKeys || City <= PlayerRuntimeData.CanSelectWorld() ? CityState.Ready : CityState.Locked;
        }
    }

    public bool IsOpen => State is CityState.Ready or CityState.Reached;

    public string CityName => LanguageManager.Instance.GetCityName(City);

    public Sprite? Coin => Assets.Load<Sprite>($"UI/Icons/Gold/{City}");

    /// <summary>The keys that the player has won there, out of all.</summary>
    public string KeysText => $"{Math.Max(0, PlayerRuntimeData.PlayerKeysInCity(City))}/{KeysOf(City)}";

    private static bool IsInGame(int city)
    {
        if (!Scenes.Exists(Common.GetCitySceneName(city)))
            return false;
        List<int> restaurants = CDManager.Table<LevelInfoTable>().GetRestaurants(city);
        return restaurants.Count > 0 && restaurants.TrueForAll(AssetsManager.HasRestaurant);
    }

    public void Choose() => Node.GetAbove<TheEarthCtrl>()!.Choose(this);

    public void PutLandmarkInto(Node parent)
    {
        Node spot = Assets.Load<Template>(Template.FullPath("World/Landmark"))!.Instantiate(parent);
        spot.Name = $"Landmark{City}";
        spot.Require<GlobeSpot>().Place = Place;
        spot.Child<Image>("Picture").Sprite = Landmark;
        spot.Child<Button>("Picture").Clicked.Add(Choose);
        spot.Child<Label>("Name").Text = CityName;
        spot.Child("Picture/Lock").Active = !IsOpen;
        spot.Child("Ready").Active = State == CityState.Ready;
    }

    protected override void Created()
    {
        emblem.Sprite = Coin;
        cityName.Text = CityName;
        padlock.Active = !IsOpen;
        emblem.Grey = IsOpen ? 0 : 1;
        keys.Active = State == CityState.Reached;
        sparkles.Active = State == CityState.Ready;
        if (State == CityState.Reached)
            keyCount.Text = KeysText;
        if (State == CityState.Ready)
            emblem.Node.ScaleTo(ReadyPulse, PulseSeconds).Eased(Ease.InOutSine).Looped(yoyo: true);
    }

    private static int KeysOf(int city) => CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city);
}
