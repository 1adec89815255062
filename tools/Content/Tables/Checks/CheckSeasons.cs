/*
 * Goes through each season's rows in table order, comparing the stage with the row's position and
 * the score with that of the row before.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>A season's stages are counted from 0 and ask for ever more points, and what they give exists.</summary>
public sealed class CheckSeasons : TableCheck
{
    protected override void Check()
    {
        HashSet<int> items = [.. Rows<BoosterInfo>().Select(item => item.id)];
        foreach (IGrouping<int, SeasonStageInfo> season in Rows<SeasonStageInfo>().GroupBy(row => row.season))
        {
            // Starting below 0 lets the first stage ask for 0 points; scores of 0, 50, 50 fail at
            // the third.
            int score = -1;
            foreach ((int index, SeasonStageInfo row) in season.Index())
            {
                Require(row.stage == index && row.score > score, row, "stages are counted from 0, and each asks for more points");
                // A reward is a list of exactly two numbers, the id and then an amount above 0. A
                // stage without rewards passes.
                Require(row.free.Concat(row.gold).All(item => item is [var id, > 0] && items.Contains(id)), row,
                    "a reward is an item and its amount");
                score = row.score;
            }
        }
    }
}
