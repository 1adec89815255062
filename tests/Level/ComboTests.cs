/*
 * Drives a ComboInfoTable by hand and checks the gold, score and longest run it leaves in
 * PlayerLevelData. The constructor registers the counter with PlayerLevelData before a test
 * starts. Tests call Active for each dish and let time pass through Wait, which also settles the
 * combo, so a run ends only when a wait has outlasted its window.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level;

namespace Harborbite.Tests.Level;

public sealed class ComboTests : RulesTest
{
    private readonly ComboInfoTable counter = new();

    public ComboTests()
    {
        Play(Row());
        PlayerLevelData.ListenTo(counter);
    }

    [Theory]
    [InlineData(2, 0, 0, 0)]
    [InlineData(3, 10, 3, 0)]
    [InlineData(5, 30, 5, 0)]
    [InlineData(8, 80, 8, 1)]
    [InlineData(12, 100, 12, 1)]
    public void A_run_of_dishes_pays_and_scores_once(int dishes, int gold, int score, int maxCombos)
    {
        for (var i = 0; i < dishes; i++)
        {
            counter.Active();
            Wait(1.9);
        }
        // The gap after the last dish grows to 2.1 s and closes the run; the 1.9 s gaps inside the
        // loop kept it open.
        Wait(0.2);

        Assert.Equal((gold, score, maxCombos), (PlayerLevelData.CurComboGolds, PlayerLevelData.CurComboScore, PlayerLevelData.CurMaxCombo));
        Assert.Equal(0, ComboInfoTable.CurCombo);
        Assert.Equal(0.0, ComboInfoTable.LastComboTime);
    }

    [Fact]
    public void A_pause_takes_nothing_from_the_window_and_adds_nothing()
    {
        counter.Active();
        Wait(1);
        Pause(10);
        Wait(0.9);
        Assert.Equal(1, ComboInfoTable.CurCombo);
        Wait(0.2);
        Assert.Equal(0, ComboInfoTable.CurCombo);
    }

    [Fact]
    public void The_freeze_booster_triples_the_window()
    {
        PropManager.UseProp((int)EProp.EP_PropFreezeCombo, BoostUsedLocation.LEVEL_START, Force: true);
        counter.Active();
        // Without the booster a run is over after 2.1 s, so 5.9 s survives only in a tripled
        // window.
        Wait(5.9);
        counter.Active();
        Assert.Equal(2, ComboInfoTable.CurCombo);
    }

    private void Wait(double seconds)
    {
        Game.Seconds(seconds);
        counter.SettlementCombo();
    }
}
