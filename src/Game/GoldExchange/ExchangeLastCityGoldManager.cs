using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Events.Map;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tutorial;
using Harborbite.UI;
using static Harborbite.GoldExchange.ExchangeLastCityGold;

namespace Harborbite.GoldExchange;

/// <summary>For a while after the player has come to a new city, the gold of the city before buys boosters.</summary>
public sealed class ExchangeLastCityGoldManager : Feature<ExchangeLastCityGoldManager>, IMendsSave
{
    private static readonly PerStart<int> secondsLeft = new();
    private static readonly PerStart<int> secondsShown = new();

    /// <summary>The city to whose exchange the player has not been shown yet, or 0.</summary>
    private int newCity;

    /// <summary>The seconds left of the exchange in use. The player's state counts them down.</summary>
    public static ref int ExchangeActivityTime => ref secondsLeft.Value;

    public static int ExchangeHour => secondsShown.Value / 3600;

    public static int ExchangeMinute => secondsShown.Value % 3600 / 60;

    public static int ExchangeSecond => secondsShown.Value % 60;

    public static string CountDownText => $"{ExchangeHour:00}:{ExchangeMinute:00}:{ExchangeSecond:00}";

    /// <summary>The city whose exchange is in use, or 0. The gold that it takes is that of the city before.</summary>
    public int ActivityCityID => InUse?.cityId ?? 0;

    public int Gold => PlayerRuntimeData.GetGoldsOfCity(ActivityCityID - 1);

    public IReadOnlyList<ExchangeItem> Offers =>
        InUse is { } exchange ? CDManager.Table<CityGoldExchangeInfoTable>().GetExchangeItemList(exchange.cityId) ?? [] : [];

    private static List<TmSaveData.ExchangeItemsInfoData>? Exchanges => PlayerRuntimeData.GetPlayerLastCityExchange()?.ExchangeList;

    private static TmSaveData.ExchangeItemsInfoData? InUse =>
        Exchanges?.Find(static exchange => exchange.activateState == (int)EActivateState.AS_Using);

    /// <summary>Sets the count-down that the player sees. It leaves out the second that is running.</summary>
    public static void SetExchangeTime(int time) => secondsShown.Value = Math.Max(0, time - 1);

    /// <summary>Drops a loaded exchange of a city that has none.</summary>
    public override void SaveLoaded() =>
        Exchanges?.RemoveAll(exchange => !CDManager.Table<CityGoldExchangeInfoTable>().ExchangeInfos.ContainsKey(exchange.cityId));

    public IEnumerable<SavedEnd> EndsIn(TmSaveData.TableItem record) => PlayerRuntimeData.EndsOfExchanges(record);

    public override void Tick()
    {
        if (ActivityCityID > 0)
            PlayerRuntimeData.InitExchangeTime(ActivityCityID);
    }

    public override void MapEntered(int city)
    {
        if (CanAutoOpenPanel(city))
            newCity = city;
    }

    // Once the first ribbon is cut, no later map would begin the exchange, so it begins in the same save.
    public override void TaskProgressed(Enum task, int amount)
    {
        if (task is EDailyTaskType.EDTT_UnlockBuilding)
            BeginIfNew();
    }

    /// <summary>Its clock waits until the player is free to look at it.</summary>
    public override MapNews? GetNews() =>
        newCity > 0 && MainSceneManager.instance is { } map && map.CurrentCityID == newCity
            ? new MapNews(NewsKind.Arrival, () => map.Run(Introduce()))
            : null;

    /// <summary>Whether the player has just come to this city, the newest, and has not had its exchange yet.</summary>
    public bool CanAutoOpenPanel(int city)
    {
        bool isAtFirstRestaurant = PlayerRuntimeData.MaxShipShopType() <= CDManager.Table<LevelInfoTable>().GetFirstRestaurant(city);
        bool hasJustCome = city == PlayerRuntimeData.CanSelectWorld() && isAtFirstRestaurant
            && !PlayerRuntimeData.IsFirstRestaurantOpened(city);
        return city > 1 && hasJustCome && Exchanges?.TrueForAll(old => old.cityId < city) == true;
    }

    /// <summary>Begins the city's exchange, in place of an earlier city's.</summary>
    public void BeginActiveByCityID(int city)
    {
        PlayerRuntimeData.SetLastCityGoldExchangeCityState(city, EActivateState.AS_Using);
        PlayerRuntimeData.InitExchangeTime(city);
        PlayerRuntimeData.Save();
    }

    /// <summary>Ends the exchange in use. Only the newest city's record stays, so that its exchange does not begin again.</summary>
    public void EndActive()
    {
        newCity = 0;
        InUse?.activateState = (int)EActivateState.AS_Activated;
        Exchanges?.RemoveAll(static exchange => exchange.cityId < PlayerRuntimeData.CanSelectWorld());
        ExchangeActivityTime = 0;
        SetExchangeTime(0);
        PlayerRuntimeData.Save();
        EventButtons.Panel?.RefreshInfo();
    }

    public int StockOf(ExchangeItem offer) => InUse is null ? 0 : Math.Max(0, offer.stock - TimesTaken(offer));

    /// <summary>An offer grows dearer with each of the first three purchases.</summary>
    public int PriceOf(ExchangeItem offer) => TimesTaken(offer) switch
    {
        0 => offer.firstPrice,
        1 => offer.secondPrice,
        2 => offer.thirdPrice,
        _ => offer.finalPrice,
    };

    public bool CanTake(ExchangeItem offer) => StockOf(offer) > 0 && Gold >= PriceOf(offer);

    /// <summary>Grants the item, pays for it and counts it, in one save.</summary>
    public bool Take(ExchangeItem offer, IRewardShow? show = null)
    {
        int price = PriceOf(offer);
        if (!CanTake(offer))
            return false;
        Wallet.Pay([new(offer.id, 1)], show);
        if (price > 0)
            PlayerRuntimeData.PlayerGolds(-price, IsInc: true, ActivityCityID - 1, EExpendTargetType.Exchange, offer.id, count: 1);
        PlayerRuntimeData.SetLastCityGoldExchangeUsedNum(ActivityCityID, offer.id, 1);
        return true;
    }

    private static int TimesTaken(ExchangeItem offer) => InUse?.CityGoldExchangeItems.Find(item => item.propId == offer.id)?.usedNum ?? 0;

    private IEnumerator<Wait> Introduce()
    {
        BeginIfNew();
        newCity = 0;
        BeginnerGuideManager.CheckTutorial(TriggerType.FirstExchangePanel);
        yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);
        UIManager.OpenIfBuilt(Common.LastCityGoldExchangePanel);
    }

    private void BeginIfNew()
    {
        if (newCity == 0 || ActivityCityID == newCity)
            return;
        BeginActiveByCityID(newCity);
        EventButtons.Panel?.RefreshInfo();
    }
}
