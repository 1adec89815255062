using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every kitchen at work: as it opens, halfway up, and at its best.</summary>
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
        }

        void Show(LevelInfo level, Upgrades upgrades, string name)
        {
            game.EnterLevel(new LevelStart(level.lvl, level.subLvl, level.cityId) { Upgrades = upgrades });
            var cook = new Cook(game, CookSkill.Slow);
            for (double end = game.SecondsPlayed + WorkSeconds; game.SecondsPlayed < end;)
                cook.Act();
            album.Take($"{level.region}-{name}");
        }
    }
}
