using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>Some level of any restaurant, with boosters in the bag.</summary>
public sealed class InLevel : IStartingPoint
{
    private const int EachBooster = 3;

    public string Name => "level";

    public void Reach(GameDriver game)
    {
        var random = new Random(game.Options.Seed);
        game.WaitForTitle();
        foreach (var booster in Enum.GetValues<EProp>().Where(booster => booster < EProp.EP_PropDiamonds))
            PropManager.AddProp((int)booster, EachBooster);

        // Or a restart would send a player of a later city into the very first level.
        PlayerRuntimeData.LastEnterMaxLevel(1, cityId: 1);
        var restaurants = Places.Restaurants();
        var level = Places.LevelOf(restaurants[random.Next(restaurants.Count)], random.NextDouble());
        game.EnterLevel(level with { Upgrades = Upgrades.Recommended, Change = PutShipBeside });
    }

    /// <summary>Or it would still be out at sea, and sail past all the city's restaurants when the map is first seen.</summary>
    private static void PutShipBeside(LevelInfo level)
    {
        if (Common.CheckIsActivityWorld(level.cityId))
            return;
        PlayerRuntimeData.ShipShopType(level.region);
        PlayerRuntimeData.NoteFirstRestaurantOpened(level.cityId);
    }
}
