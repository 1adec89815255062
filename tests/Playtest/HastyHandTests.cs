/*
 * Guards against clicks meant for something else landing on a panel that has just opened. The
 * first test opens the panels of PanelSweep one by one, on the map or in a level, and collects the
 * buttons that CanBeClicked finds too early. The second checks the exception: what the player
 * opens with the back key answers at once.
 */
using Harborbite.Core;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Chains;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;

namespace Harborbite.Tests.Playtest;

public sealed class HastyHandTests
{
    /// <summary>All panels are opened, so a new one is watched from its first day.</summary>
    [Theory]
    [InlineData(false, 0.45)]
    [InlineData(true, 0.95)]
    public void No_panel_that_opens_by_itself_hears_a_click_before_it_can_have_been_seen(bool isInKitchen, double seconds)
    {
        var level = new LevelStart(22);
        using GameDriver game = isInKitchen ? GameDriver.InLevel(level) : new GameDriver();
        if (!isInKitchen)
            game.EnterCity(keys: 21);
        List<string> hasty = [];
        int seen = 0;
        foreach (string name in PanelSweep.Panels().ToList())
        {
            // What a panel misses that opens without its arguments is of no interest here.
            game.ExpectFaults(() =>
            {
                // Some lead elsewhere when they close.
                if (isInKitchen && Scenes.Kind != SceneKind.Level)
                    game.EnterLevel(level);
                if (!PanelSweep.TryOpen(name) || UIManager.GetExistencePanelByName<WinBase>(name) is not { } panel)
                    return;
                game.Seconds(seconds);
                // Panels that have closed by themselves, or that stand beside others, don't count
                // as seen.
                if (panel is { IsDestroyed: false, IsOpened: true, Stacking: not PanelStacking.Beside })
                {
                    seen++;
                    hasty.AddRange(panel.Node.AllBelow<Button>().Where(CanBeClicked).Select(button => button.Node.Path));
                }
                // The panel is destroyed, not closed, and gets two frames to go, so that it
                // doesn't cover the next one.
                panel.Alive()?.Node.Destroy();
                game.Frames(2);
            });
        }
        Assert.Empty(hasty);
        // An empty list proves something only if enough panels were really looked at.
        Assert.True(seen > 40, $"Only {seen} panels have opened.");
    }

    [Fact]
    public void What_the_back_key_opens_hears_a_click_and_the_next_back_key_at_once()
    {
        using GameDriver game = GameDriver.InLevel(new LevelStart(22));
        game.Press(Key.Back);
        game.Seconds(0.5);
        game.Press(Key.Back);
        game.Seconds(0.5);
        // The second press has closed the pause panel that the first one opened half a second
        // before.
        Assert.False(game.IsShown("PauseBgPanel"));

        game.Press(Key.Back);
        game.Seconds(0.5);
        Assert.True(game.CanTap("PauseReturnGameBtn"));
    }

    /// <summary>
    /// All three must hold: some point of the button can be reached, a press there hits this button
    /// and nothing above it, and the dispatcher already takes clicks there.
    /// </summary>
    private static bool CanBeClicked(Button button) =>
        Aim.Reaching(button.Node) is { } point && HitTest.PressedAt(point) == button.Node && PointerDispatcher.AcceptsClickAt(point);
}
