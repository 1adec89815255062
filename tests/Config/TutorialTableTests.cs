/*
 * Checks how tutorial rows are followed as chains through nextId, and how highlight sizes are
 * read. The table is built by hand without CDManager, so the constructor has to call MakeDirectory
 * itself before any lookup.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Tests.Config;

public sealed class TutorialTableTests : EngineTest
{
    /// <summary>
    /// The forced chain runs from 1012 to 1010, against the order of the ids, and 1009 is switched
    /// off by its flag. The rows from 2001 on form an optional chain.
    /// </summary>
    private readonly TutorialInfoTable steps = new()
    {
        Rows =
        [
            new() { id = 1009, groupId = 3, flag = -1 },
            new() { id = 1012, groupId = 3, nextId = 1010, action = new() { circleClick = new() { scale1 = [8], offset2 = [-15, 30] } } },
            new() { id = 1010, groupId = 3 },
            new() { id = 2001, nextId = 2002 },
            new() { id = 2002, nextId = 2003 },
            new() { id = 2003 },
        ],
    };

    public TutorialTableTests() => steps.MakeDirectory();

    [Theory]
    [InlineData(new int[0], new[] { 2001 }, new int[0])]
    [InlineData(new[] { 2002 }, new[] { 2003 }, new[] { 2002, 2001 })]
    [InlineData(new[] { 2003 }, new int[0], new[] { 2003, 2002, 2001 })]
    public void Of_a_chain_only_the_first_unfinished_step_is_waiting(int[] finishedBefore, int[] waiting, int[] finishedAfter)
    {
        var ids = steps.GetOptionalTutorialIds();
        var finished = finishedBefore.ToList();

        // Changes both lists in place. A finished step also finishes those before it: 2002 adds
        // 2001 and leaves 2003 waiting.
        steps.KeepFirstOpenSteps(ids, finished);

        Assert.Equal(waiting, ids);
        Assert.Equal(finishedAfter, finished);
    }

    [Fact]
    public void A_forced_chain_begins_at_its_first_enabled_row_and_highlights_are_in_tenths()
    {
        Assert.Equal(1012, steps.GetFirstForceTutorialIDs()[3]);
        // 2001 has a next step but is not forced, so it gives -1 too.
        Assert.Equal([1010, -1, -1, -1], new[] { 1012, 1010, 1009, 2001 }.Select(steps.FindNextForceNode));
        Assert.Equal([0.8f, 0.8f, 1, 1], [.. steps.GetCircleScale1(1012), .. steps.GetCircleScale2(1012)]);
        // A highlight without an offset gives zero; a row with no highlight gives the invalid
        // vector.
        Assert.Equal((Vector2.Zero, new Vector2(-1.5f, 3)), (steps.GetCircle1AreaOffset(1012), steps.GetCircle2AreaOffset(1012)));
        Assert.Equal(Common.InvalidVector2, steps.GetCircle1AreaOffset(1010));
    }
}
