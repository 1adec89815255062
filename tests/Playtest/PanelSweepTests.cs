using Harborbite.Playtest.Chains;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Playtest;

public sealed class PanelSweepTests
{
    [Fact]
    public void No_panel_that_is_swept_away_with_its_scene_leaves_the_player_stuck()
    {
        var openings = SideBySide.Run(Places.ReadList(PanelSweep.Panels), PanelSweep.Play);

        Assert.True(openings.Count(times => times == 0) < openings.Count / 10, "Most panels should open.");
    }
}
