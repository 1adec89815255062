/*
 * Keeps the saved record of the gold exchange, as static members added to PlayerRuntimeData. The
 * manager begins an exchange with SetLastCityGoldExchangeCityState and then calls InitExchangeTime
 * on each tick while one is in use. That works out the seconds left from the saved start and the
 * clock, so nothing has to be counted while the game is closed. EndsOfExchanges offers the same
 * ends to the code that mends saves, with a way to move them.
 */
using Harborbite.ConfigureTable;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.GoldExchange;

/// <summary>What the save keeps of the gold exchange. Nothing here saves; the exchange's manager does.</summary>
public static class ExchangeSave
{
    private static CityGoldExchangeInfoTable ExchangeTable => CDManager.Table<CityGoldExchangeInfoTable>();

    extension(PlayerRuntimeData)
    {
        // Null while there is no save data; the methods that change the record then do nothing.
        public static TmSaveData.LastCityExchange? GetPlayerLastCityExchange() => SaveDataRef?.PlayerLastCityExchange;

        /// <summary>Changes the state of the city's exchange; an exchange of another city gives way to a new one.</summary>
        public static void SetLastCityGoldExchangeCityState(int cityId, ExchangeLastCityGold.EActivateState state)
        {
            if (GetPlayerLastCityExchange()?.ExchangeList is not { } exchanges)
                return;
            // For the same city only the state changes, so the start time and the purchases
            // counted so far stay.
            if (exchanges is [var first, ..] && first.cityId == cityId)
            {
                first.activateState = (int)state;
                return;
            }

            // Each offer of the city gets its entry here, because SetLastCityGoldExchangeUsedNum
            // only raises entries that exist and adds none.
            var items = ExchangeTable.CityGoldExchangeInfo.Where(row => row.cityId == cityId).SelectMany(row => row.ExchangeItemList);
            exchanges.Clear();
            exchanges.Add(new()
            {
                cityId = cityId,
                activateState = (int)state,
                activateTime = state == ExchangeLastCityGold.EActivateState.AS_Using ? NowText : "",
                CityGoldExchangeItems = [.. items.Select(item => new TmSaveData.CityGoldExchangeItemData { propId = item.id })],
            });
        }

        public static void SetLastCityGoldExchangeUsedNum(int cityId, int propId, int addUseNum)
        {
            TmSaveData.ExchangeItemsInfoData? exchange = GetPlayerLastCityExchange()?.ExchangeList.Find(one => one.cityId == cityId);
            TmSaveData.CityGoldExchangeItemData? item = exchange?.CityGoldExchangeItems.Find(one => one.propId == propId);
            item?.usedNum += addUseNum;
        }

        /// <summary>Until when each exchange that was begun lasts. One that ended under a clock that ran ahead is in use again.</summary>
        public static IEnumerable<SavedEnd> EndsOfExchanges(TmSaveData.TableItem record)
        {
            foreach (TmSaveData.ExchangeItemsInfoData exchange in record.PlayerLastCityExchange?.ExchangeList ?? [])
            {
                // Only a start that can be parsed goes on, since EndOf reads it without a check.
                bool hasBegun = SaveDates.Parse(exchange.activateTime) is not null;
                if (!hasBegun || !ExchangeTable.ExchangeInfos.ContainsKey(exchange.cityId))
                    continue;
                int seconds = ExchangeTable.GetCountdownTime(exchange.cityId);
                yield return new SavedEnd(
                    $"exchange {exchange.cityId}", () => EndOf(exchange, seconds), end => Prolong(exchange, seconds, end));
            }
        }

        /// <summary>Refreshes the count-down of the exchange in use, and ends it when its time is over or it has no start.</summary>
        public static void InitExchangeTime(int cityId)
        {
            // City 1 has no city before it whose gold could be exchanged.
            if (cityId < 2 || GetPlayerLastCityExchange()?.ExchangeList is not [var exchange, ..])
                return;

            var now = Global.GetLocalTime();
            // A start that cannot be parsed counts as year 1, which leaves less than no time and
            // ends the exchange below.
            var start = SaveDates.Parse(exchange.activateTime) ?? DateTime.MinValue;
            // A start ahead of the clock is moved to now, in the record too, so the exchange runs
            // its full length from here.
            if (start > now)
            {
                start = now;
                exchange.activateTime = NowText;
            }

            var secondsLeft = ExchangeTable.GetCountdownTime(cityId) - SaveDates.SecondsBetween(start, now);
            // At exactly 0 the exchange still runs: one of 3600 seconds is in use 3600 seconds
            // after its start and ends at 3601.
            if (secondsLeft < 0)
            {
                ExchangeLastCityGoldManager.Instance.EndActive();
                return;
            }
            ExchangeLastCityGoldManager.ExchangeActivityTime = (int)secondsLeft;
            // The time shown is one second less than the time kept: 90 seconds left read as
            // 00:01:29.
            ExchangeLastCityGoldManager.SetExchangeTime((int)secondsLeft);
        }
    }

    private static double EndOf(TmSaveData.ExchangeItemsInfoData exchange, int seconds) =>
        SaveDates.SecondsSinceYear1(SaveDates.Parse(exchange.activateTime)!.Value) + seconds;

    /// <summary>
    /// Reverses EndOf: the record keeps a start and no end, so the start becomes the new end less
    /// the length. With a length of 3600, an end at 10000 gives a start at 6400. The exchange is
    /// put in use only if that end is still to come; otherwise its state stays.
    /// </summary>
    private static void Prolong(TmSaveData.ExchangeItemsInfoData exchange, int seconds, double end)
    {
        exchange.activateTime = SaveDates.ToText(DateTime.MinValue.AddSeconds(end - seconds));
        if (end > Global.GetLocalSeconds())
            exchange.activateState = (int)ExchangeLastCityGold.EActivateState.AS_Using;
    }
}
