/*
 * Goes once through the enabled steps in table order and collects their ids, so that a step which
 * leads back up the table is found.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Tutorial steps are of a known kind, show something, and stand in the order of their chains.</summary>
public sealed class CheckTutorials : TableCheck
{
    protected override void Check()
    {
        var earlier = new HashSet<int>();
        foreach (var step in Rows<TutorialInfo>().Where(step => step.flag != TutorialInfoTable.DisabledFlag))
        {
            var kind = (TutorialType)(step.id / TutorialInfoTable.TutorialTypeMask);
            // The step's own id goes in before the last check, so a step that names itself as the
            // next one fails too. If 1002 stands above 1001, then 1001 cannot lead to 1002.
            earlier.Add(step.id);
            Require(Enum.IsDefined(kind), step, "ids run from 1000 to 3999");
            Require(kind != TutorialType.Force || step.groupId >= 1, step, "a forced step needs a groupId");
            Require(step.action?.dialogue is not null, step, "a step needs an action with a dialogue");
            Require(!earlier.Contains(step.nextId), step, "the next step must stand below this one");
        }
    }
}
