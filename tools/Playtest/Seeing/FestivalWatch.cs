using Harborbite.ConfigureTable;
using Harborbite.Events.Festival;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Seeing;

/// <summary>
/// Looks at each thing on the festival's map, which nothing else may cover, with as many events at its edges as it can show.
/// </summary>
public static class FestivalWatch
{
    public static IReadOnlyList<string> Inspect()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        game.EnterFestival(FestivalWays.AllLevels);
        List<ActivityLevelBtn> levels = Scenes.FindAll<ActivityLevelBtn>();
        foreach (ActivityLevelBtn level in levels)
        {
            bool paysReward = CDManager.Table<LevelInfoTable>().CheckLevelIsRewardPoint(FestivalWays.Map, level.GetLevel());
            level.RefreshLevelBtn(ActivityMapLevelStatus.PreSelect, paysReward);
        }
        EventEdges.Fill();
        game.Seconds(1);

        var lookout = new Lookout();
        IEnumerable<Component> things =
            [.. levels, .. Scenes.FindAll<ActivityMapGiftBox>(), .. Scenes.FindAll<ActivityMapBuildingCtrl>()];
        var subjects = things.Select(thing => new Subject(thing.Node.Name, thing.Node, Sighting.Whole));
        lookout.LookAtEach(game, subjects, "with the camera on it", "the festival");
        return [.. lookout.NeverSeen];
    }
}
