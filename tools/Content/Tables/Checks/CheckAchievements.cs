/*
 * Checks the achievements that are switched on: their name text, reward and list of conditions.
 * Rows with flag 0 are passed over entirely, so they may be incomplete.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every achievement has a name, a reward and conditions that the save can follow.</summary>
public sealed class CheckAchievements : TableCheck
{
    protected override void Check()
    {
        foreach (var row in Rows<AchievementInfo>().Where(row => row.flag != 0))
        {
            var conditions = row.completeCondition.ConvertAll(condition => (EAchievementEventType)condition.type);
            // Counts the conditions before the first invalid one. What follows must be all zeros,
            // so a gap in the middle of the list is reported, as is a list that starts with an
            // invalid one.
            var used = conditions.TakeWhile(type => type != EAchievementEventType.EAET_Invalid).Count();
            Refer(Referent.Text, row.id * AchievementInfoTable.contNameIDMul, row);
            Require(row.flag == 1, row, "flag is 1 or 0");
            Require(row.achievementRewards.itemId > 0, row, "an achievement needs a reward");
            Require(used > 0 && conditions.Skip(used).All(type => type == 0), row, "it needs a condition, and those of type 0 come last");
            Require(!conditions.Exists(type => type is EAchievementEventType.EAET_UsableInCity or EAchievementEventType.EAET_Tasks), row,
                "the game never reports events of type 4 or 9");
        }
    }
}
