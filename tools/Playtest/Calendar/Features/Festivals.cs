/*
 * Checks the festival's map button at the end of a day and pays each festival one visit. EndDay
 * leaves the check out only while a festival is due but its map cannot be shown yet. Linger enters
 * the map, looks for the first level's button and goes back.
 */
using Harborbite.City.Levels;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>The festival's map can be reached in its days and in no others, and each festival begins anew.</summary>
public sealed class Festivals : ILiveFeature
{
    private const string Entry = "ChristmasBtn", Return = "ReturnBtn";

    private int visited;

    public void EndDay(LivePlayer player)
    {
        if (LivePlayer.RunDue("festival") is null || FestivalActivityData.CanShowMap)
            player.CheckEntry("festival", Entry);
    }

    public void Linger(LivePlayer player)
    {
        if (LivePlayer.RunDue("festival") is not { } run || run.Id == visited || !player.Game.IsShown(Entry))
            return;

        // Remembered by run, so that later calls in the same festival return above and the next
        // festival is visited again.
        visited = run.Id;
        player.Game.TapAndSettle(Entry);
        player.Game.WaitForScene(Common.GetActivityMapName(FestivalWays.Map));
        if (!player.Game.IsShown(LevelBtn.NameOf(FestivalWays.Map, 1)))
            player.Fault($"{run.Mark} does not begin anew");
        player.Note($"{run.Mark} is visited");
        player.Game.TapWhenReady(Return);
        player.Game.WaitUntil(() => MapWays.IsMapQuiet);
    }
}
