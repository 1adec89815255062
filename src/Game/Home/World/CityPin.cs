using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;

namespace Harborbite.Home.World;

/// <summary>What a city is to the player.</summary>
public enum CityState
{
    /// <summary>The game does not have this city yet.</summary>
    NotOpenYet,

    /// <summary>Keys of the city before it are missing.</summary>
    Locked,

    /// <summary>The ship may sail there for the first time.</summary>
    Ready,
    Reached,
}

/// <summary>A city on the world map.</summary>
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

    /// <summary>The sea route from the city before, in the chart's pixels. Its last point is this city's berth.</summary>
    public Vector2[] Route { get; set; } = [];

    public CityState State =>
        !Scenes.Exists(Common.GetCitySceneName(City)) ? CityState.NotOpenYet
        : City <= PlayerRuntimeData.EnableWorldMapCity() ? CityState.Reached
        : City <= PlayerRuntimeData.CanSelectWorld() || PlayerRuntimeData.PlayerKeysInCity(City - 1) >= KeysOf(City - 1) ? CityState.Ready
        : CityState.Locked;

    public void Choose() => Node.GetAbove<TheEarthCtrl>()!.Choose(this);

    protected override void Created()
    {
        CityState state = State;
        emblem.Sprite = Assets.Load<Sprite>($"UI/Icons/Gold/{City}");
        cityName.Text = LanguageManager.Instance.GetCityName(City);
        padlock.Active = state is CityState.Locked or CityState.NotOpenYet;
        emblem.Grey = padlock.Active ? 1 : 0;
        keys.Active = state == CityState.Reached;
        sparkles.Active = state == CityState.Ready;
        if (state == CityState.Reached)
            keyCount.Text = $"{PlayerRuntimeData.PlayerKeysInCity(City)}/{KeysOf(City)}";
        if (state == CityState.Ready)
            emblem.Node.ScaleTo(ReadyPulse, PulseSeconds).Eased(Ease.InOutSine).Looped(yoyo: true);
    }

    private static int KeysOf(int city) => CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city);
}
