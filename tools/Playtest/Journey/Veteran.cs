using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Items;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Tutorial;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>Makes the save of a player who has won the keys of some cities and nothing else, from the tables.</summary>
public static class Veteran
{
    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    /// <summary>
    /// He has all recommended upgrades, the boosters that came as gifts, and the pay of his last levels. The lessons of later cities are
    /// still to come.
    /// </summary>
    public static void FinishCities(this GameDriver game, int cities)
    {
        game.WaitUntil(() => Global.GameInitialized);
        Lessons.KnowThoseOf(cities);
        for (int city = 1; city <= cities; city++)
        {
            List<LevelInfo> rows = Levels.Rows.FindAll(row => row.cityId == city);
            game.EnterCity(city, keys: rows[^1].lvl);
            PlayerRuntimeData.EnableWorldMapCity(city);
            PlayerRuntimeData.LastEnterMaxLevel(rows[^1].lvl, city);
            PlayerRuntimeData.LastPassedMaxLevel(rows[^1].lvl);
            foreach (var restaurant in rows.GroupBy(row => row.region))
                new LevelStart(restaurant.Last().lvl, City: city) { Upgrades = Upgrades.Recommended }.Equip(restaurant.Key);
            PlayerRuntimeData.PlayerGolds(rows.Last(row => row.goals.gold > 0).goals.gold, IsInc: false);
            TakeGifts(rows);
        }
        UsualPlayer.SetDifficulty(cities + 1, level: 1);
        PlayerRuntimeData.Save();
    }

    private static void TakeGifts(List<LevelInfo> rows)
    {
        foreach (var booster in CDManager.Table<BoosterInfoTable>().Rows.Where(booster => rows.Exists(row => row.id == booster.minLevel)))
            PropManager.AddProp(booster.id, booster.defaultCount);
    }
}
