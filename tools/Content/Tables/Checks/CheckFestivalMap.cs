/*
 * Checks the festival's levels as a graph, in which nextId links each level to its followers. Each
 * row is checked for its place, its check point and its followers, and IsLinear then follows a
 * side branch to its end.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Content.Tables.Checks;

/// <summary>The festival's paths lead on, and a lost level always has a check point to go back to.</summary>
public sealed class CheckFestivalMap : TableCheck
{
    protected override void Check()
    {
        var rows = Sources.Table<ActivityLevelInfoTable>().Rows;
        var byId = rows.ToLookup(row => row.id);
        RequireCounted(rows, row => row.lvl, "the festival's levels");
        foreach (var row in rows)
        {
            // Ids that no row has yield nothing here, so they don't count as followers.
            var followers = (row.nextId ?? []).SelectMany(id => byId[id]).ToList();
            Require(Common.CheckIsActivityWorld(row.cityId) && Common.CheckIsActivityRegion(row.region) && row.subLvl == 1, row,
                "a festival level lies in the festival's city and restaurant, on sub-level 1");
            Require(
                row.checkPoint || (row.lvl != 1 && followers.Count < 2), row, "the first level and every branch point is a check point");
            Require(
                followers.Count <= 2 && followers.TrueForAll(next => next.lvl > row.lvl), row, "a level leads to at most two later ones");
            // The second follower is taken as the side branch, so the order within nextId matters.
            if (followers is [_, var branch])
                Require(IsLinear(branch, byId), row, "a side branch does not branch again");
        }
    }

    /// <summary>
    /// Follows a link only to a later level, so links that form a circle can't recurse without end.
    /// A backward link is reported in its own row's turn.
    /// </summary>
    private static bool IsLinear(LevelInfo row, ILookup<int, LevelInfo> byId) => row.nextId switch
    {
        null or [] => true,
        [var id] => byId[id].All(next => next.lvl <= row.lvl || IsLinear(next, byId)),
        _ => false,
    };
}
