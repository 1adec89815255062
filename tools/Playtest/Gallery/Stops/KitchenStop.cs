using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every kitchen at work: as it opens, halfway up, at its best, and with the glow of the no-burn booster.</summary>
public sealed class KitchenStop : IGalleryStop
{
    private const double WorkSeconds = 14;

    public string Name => "kitchen";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        var kitchens = CDManager.Table<LevelInfoTable>().Rows.GroupBy(level => level.region)
            .Where(levels => levels.Key < Common.ActivityRegionMinValue && Scenes.Exists($"GameScene{levels.Key}"));
        foreach (var levels in kitchens.Select(levels => levels.ToList()))
        {
            Show(levels[0], Upgrades.AsSaved, "new");
            Show(levels[levels.Count * 2 / 3], Upgrades.Recommended, "grown");
            Show(levels[^1], Upgrades.Full, "full");
            Show(levels[^1], Upgrades.Full, "no-burn", EProp.EP_PropNoBurn);
        }
        ShowOven(game, album);
        ShowFryers(game, album);

        void Show(LevelInfo level, Upgrades upgrades, string name, params EProp[] boosters)
        {
            game.EnterLevel(new LevelStart(level.lvl, level.subLvl, level.cityId) { Upgrades = upgrades, Boosters = boosters });
            var cook = new Cook(game, CookSkill.Slow);
            for (double end = game.SecondsPlayed + WorkSeconds; game.SecondsPlayed < end;)
                cook.Act();
            album.Take($"{level.region}-{name}");
        }
    }

    /// <summary>A station that is new, then a cake in each state from raw to burnt.</summary>
    private static void ShowOven(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(7) { Upgrades = Upgrades.Full });
        game.Seconds(1.1);
        album.Take("new-station");
        for (int tray = 0; tray < 6; tray++)
        {
            game.Tap("Batter");
            game.Seconds(2.7);
        }
        album.Take("oven");
    }

    /// <summary>Fish that burn, then chicken that the instant-cook booster fries in a flash.</summary>
    private static void ShowFryers(GameDriver game, Album album)
    {
        game.EnterLevel(
            new LevelStart(29, City: 2) { Upgrades = Upgrades.Full, Change = level => level.limits = new Limits { visitors = 20 } });
        for (int fryer = 0; fryer < 3; fryer++)
        {
            game.Tap("Kitchen/Fish");
            game.Seconds(4.8);
        }
        PropManager.IsUseCutDownCookTime = true;
        game.Tap("Kitchen/Chicken");
        game.Seconds(0.25);
        album.Take("flash");
        PropManager.Init();
    }
}
