/*
 * Checks how the tutorial manager picks, chains, saves and resumes steps, using small tables made
 * up for each test. A test installs its rows with UseTable, which also restarts the manager, then
 * reports a trigger through CheckTutorial and lets the game driver click its way along. The
 * outcome is read from the manager's current step ids and from the player's saved data. Calling
 * Init with forceInit stands in for the next start of the game, so only what was saved survives
 * it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Save;
using Harborbite.Tutorial;
using static Harborbite.ConfigureTable.TriggerType;
using static Harborbite.Tutorial.BeginnerGuideManager;

namespace Harborbite.Tests.Tutorial;

public sealed class ChainTests : GuideFixture
{
    public ChainTests() => EnterScene("Fixture");

    [Theory]
    [InlineData(CustomeWaitLeft, 30, 50, 40, 2002)]
    [InlineData(EnterPanel, 3, 3, 3, 2001)]
    [InlineData(EnterPanel, 3, 10, 11, 3001)]
    [InlineData(UnlockHome, 1, 1, 1, 0)]
    [InlineData(SelectLevel2and3, 1, 1, 1, 0)]
    [InlineData(TicketCount, 0, 0, 0, 0)]
    public void A_report_opens_the_first_step_that_it_suits(TriggerType trigger, int first, int second, int reported, int opened)
    {
        // The third row carries exactly the reported value, so it opens only if neither earlier
        // row suits. With CustomeWaitLeft, 40 passes over 30 and opens 2002 at 50, before the
        // exact match; EnterPanel needs equality, so 11 passes 3 and 10.
        UseTable(Step(2001, trigger, first), Step(2002, trigger, second), Step(3001, trigger, reported));
        CheckTutorial(trigger, reported);
        Assert.Equal(opened, CurrentID);
    }

    [Theory]
    [InlineData(RollBack.Save, 0)]
    [InlineData(RollBack.NoSave, 2001)]
    public void Only_a_step_that_is_not_saved_comes_again_in_the_next_start(RollBack rollback, int opened)
    {
        int completions = 0;
        UseTable(Step(2001, FirstTigerMachine, rollback: rollback));
        CheckTutorial(FirstTigerMachine, optCompletedCb: () => completions++);
        Game.FollowTutorial();
        // Within one session a second report opens nothing, whichever rollback the step has; the
        // difference shows only after Init.
        CheckTutorial(FirstTigerMachine);
        Assert.Equal((0, 1), (CurrentID, completions));

        Init(forceInit: true);
        CheckTutorial(FirstTigerMachine);
        Assert.Equal(opened, CurrentID);
    }

    [Theory]
    [InlineData("Fixture", new[] { 1022, 1024, 1027, 1029, 1031 })]
    [InlineData("HomeScene", new[] { 1022, 1024, 1027, 1031 })]
    public void The_first_voyage_goes_before_its_turn_and_then_gives_way_to_the_waiting_group(string scene, int[] steps)
    {
        EnterScene(scene);
        UseVoyage();
        // Called with an amount the method adds it, so adding the negated count empties the purse
        // and the single ticket found at the end was earned on the way.
        PlayerRuntimeData.PlayerTickets(-PlayerRuntimeData.PlayerTickets());
        List<int> seen = [];

        CheckTutorial(EnterHomeScene, 2);
        // Returning true lets the driver finish the step and go on; false stops it with that step
        // still open.
        Game.FollowTutorial(step =>
        {
            seen.Add(step);
            return true;
        });

        Assert.Equal(steps, seen);
        Assert.Equal((1001, GuideSteps.None, 1), (CurrentForceID, GetBeginYachtTutorial(), PlayerRuntimeData.PlayerTickets()));
    }

    [Fact]
    public void A_voyage_that_was_left_after_the_yacht_goes_on_at_the_ship()
    {
        UseVoyage();
        CheckTutorial(EnterHomeScene, 2);
        Game.FollowTutorial(step => step != GuideSteps.VoyageShipButton);
        Init(forceInit: true);
        Assert.Equal(GuideSteps.VoyageShipButton, CurrentForceID);
    }

    [Theory]
    [InlineData(150, 350)]
    [InlineData(200, 200)]
    public void The_step_before_an_exchange_gives_gold_only_to_a_player_who_lacks_it(int before, int after)
    {
        // The gift is 200: 150 becomes 350, while 200 is already enough and stays.
        UseTable(Step(GuideSteps.GoldTopUp, FirstExchangePanel));
        PlayerRuntimeData.PlayerGolds(before, IsInc: false);
        CheckTutorial(FirstExchangePanel);
        Game.FollowTutorial();
        Assert.Equal(after, PlayerRuntimeData.PlayerGolds());
    }

    [Theory]
    [InlineData(0, new[] { 1045, GuideSteps.LeavesUpgrades })]
    [InlineData(10_000, new[] { 1045 })]
    public void Only_who_can_pay_for_no_other_upgrade_is_led_out_of_the_shelves(int gold, int[] steps)
    {
        const int Leaves = GuideSteps.LeavesUpgrades;
        UseTable(Step(1045, EnterPanel, 12, next: Leaves, group: 4), Step(Leaves, FinishLastGuide, group: 4));
        PlayerRuntimeData.PlayerGolds(gold, IsInc: false);
        List<int> seen = [];
        CheckTutorial(EnterPanel, 12);
        Game.FollowTutorial(step =>
        {
            seen.Add(step);
            return true;
        });
        Assert.False(IsTutorialOpening);
        // The group counts as finished in both cases, even where its last step was left out.
        Assert.True(PlayerRuntimeData.IsForceTutorialsFinished(4));
        Assert.Equal(steps, seen);
    }

    private static void UseVoyage()
    {
        const int Voyage = Common.PriorityGroup;
        // The bare Voyage after next: is still positional and fills group. Row 1001 stands first
        // but belongs to group 1, so it is the one that has to wait.
        UseTable(
            Step(1001, EnterPanel, 3, group: 1),
            Step(1022, EnterHomeScene, 2, next: 1024, Voyage),
            Step(1024, FinishLastGuide, next: 1027, group: Voyage),
            Step(1027, FinishLastGuide, next: 1029, group: Voyage),
            Step(1029, FinishLastGuide, next: 1031, group: Voyage),
            Step(1031, FinishLastGuide, group: Voyage),
            Step(Common.BeginYachtID, FirstBeginYacht, 10010051));
    }
}
