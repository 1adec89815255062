/*
 * Starts a real level through the driver and gives tests short ways to its status and boosters.
 * Play must run before Game is used, unless a test sets Game itself.
 */
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.LevelUI;

/// <summary>A real level of the first restaurant, with the goal and limits that a test needs.</summary>
public abstract class LevelScreensTest : IDisposable
{
    protected GameDriver Game { get; set; } = null!;

    protected static EGameStatus Status => GameInstance.GetGameStatus();

    public void Dispose()
    {
        // Game is still null if a test fails before its level has started.
        Game?.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static int Owned(EProp booster) => PropManager.GetPropCount((int)booster);

    protected void Play(Goals? goals = null, Limits? limits = null, int diamonds = 0, int level = 10, params EProp[] boosters)
    {
        Game = GameDriver.InLevel(new LevelStart(level)
        {
            Boosters = boosters,
            Change = row =>
            {
                row.goals = goals ?? new Goals { gold = 500 };
                row.limits = limits ?? new Limits { timer = 120 };
                // Without extra time the clock starts at exactly the limit that the test gave.
                row.orders.minExtraTime = 0;
                row.orders.maxExtraTime = 0;
            },
        });
        // Sets the balance instead of adding to it, so whatever the game starts with does not
        // matter.
        PlayerRuntimeData.PlayerDiamons(diamonds, IsInc: false);
    }
}
