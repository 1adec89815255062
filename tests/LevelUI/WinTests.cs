/*
 * Checks the win panel: the gold it counts up to, the lines below it, the video's extra pay and
 * the praise. Win plays a level to its end with set earnings and returns the gold owned
 * beforehand, so that the tests can compare balances. The gold is paid by the time the panel
 * appears, and the counting on screen only follows it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Text;
using Harborbite.Level;
using Harborbite.LevelUI.Win;
using Harborbite.Save;

namespace Harborbite.Tests.LevelUI;

public class WinTests : LevelScreensTest
{
    private const string Gold = "reward_1/Amount/count";

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_count_ends_at_what_was_paid_and_a_click_leaves(bool skips, bool doubled)
    {
        int before = Win(doubled ? [EProp.EP_PropGreenFood] : []);
        // The first one is still meant for the kitchen.
        int clicks = skips ? 2 : 0;
        for (int click = 0; click < clicks; click++)
        {
            Game.TapAt(new Vector2(1800, 100));
            Game.Seconds(1.2);
        }
        // After the clicks no time is given, so the second click must have brought the count to
        // its end at once. Without clicks the count gets 6 seconds to finish by itself.
        Game.Seconds(skips ? 0 : 6);
        Assert.Equal(("125", "100 +20 +5"), (Game.Text(Gold), Sum()));

        // The clicks that hurry the count must not close the panel; only the button does.
        Assert.True(Game.Find<GameWinPanel>("GameWinPanel").IsOpened);
        Game.Tap("tocontinue/Button");
        Game.WaitUntilGone("GameWinPanel");
        Assert.Equal(before + 125, PlayerRuntimeData.GetGoldsOfCity(1));
    }

    [Theory]
    [InlineData(100, 0, 0, "")]
    [InlineData(100, 0, 5, "100 +5")]
    [InlineData(100, 20, 0, "100 +20")]
    public void The_lines_below_the_gold_add_up_to_it_and_none_is_empty(int dishes, int combos, int tips, string sum)
    {
        // Parts of zero get no line: 100 and 5 read "100 +5" under 105. With dishes alone there
        // are no lines at all.
        Win(dishes, combos, tips);
        Game.Seconds(6);
        Assert.Equal(($"{dishes + combos + tips}", sum), (Game.Text(Gold), Sum()));
    }

    [Theory]
    [InlineData(0.7, false)]
    [InlineData(6, false)]
    [InlineData(0.7, true)]
    public void The_video_pays_once_whenever_it_ends(double after, bool isHidden)
    {
        int before = Win();
        GameWinPanel panel = Game.Find<GameWinPanel>("GameWinPanel");
        Game.Seconds(after);
        // The video may end while the panel is hidden, so the offer is looked up among hidden
        // nodes too.
        panel.Node.Active = !isHidden;
        WinVideoOffer video = panel.Node.AllBelow<WinVideoOffer>(includeHidden: true).Single();
        video.OnRewardedAdCompleted();
        video.OnRewardedAdCompleted();
        // The win paid 125 and the first call adds another 125. The second call must add nothing.
        Assert.Equal(before + 250, PlayerRuntimeData.PlayerGolds());

        panel.Node.Active = true;
        Game.Seconds(6);
        Assert.Equal("250", Game.Text(Gold));
        Assert.True(panel.OpenPanelOver);
    }

    [Fact]
    public void Quitting_on_the_panel_loses_nothing()
    {
        int before = Win();
        Game.Restart();
        Game.WaitUntil(() => Harborbite.Core.Global.GameInitialized);
        Assert.Equal(before + 125, PlayerRuntimeData.GetGoldsOfCity(1));
    }

    /// <summary>
    /// A goal that is just met gives the least value, 0.625, cut to 62. A goal of zero must still
    /// give a number, here 99.
    /// </summary>
    [Theory]
    [InlineData(1500, 1000, 50, 99)]
    [InlineData(1000, 1000, 40, 62)]
    [InlineData(1250, 1000, 45, 75)]
    [InlineData(0, 0, 40, 99)]
    public void The_praise_grows_with_the_surplus(int reached, int goal, int failureRate, int percent) =>
        Assert.Equal(percent, BetterThanBubble.Percent(reached, goal, failureRate, least: 0.625f));

    /// <summary>The lines that are shown, from top to bottom.</summary>
    private string Sum() => string.Join(' ', Game.Find("combotip").Children.Where(line => line.IsActiveInTree)
        .Select(line => line.Child<Label>("Amount/count").Text));

    /// <summary>Wins with 100 gold, 20 of combos and 5 of tips; answers the gold that the player had before.</summary>
    private int Win(params EProp[] boosters) => Win(100, 20, 5, boosters);

    private int Win(int dishes, int combos, int tips, params EProp[] boosters)
    {
        // The gold is read after the level has begun and before the earnings are set. The level
        // then ends by its timer of 20 seconds, and the 100 gold of dishes meet the goal.
        Play(new Goals { gold = 100 }, new Limits { timer = 20 }, boosters: boosters);
        int before = PlayerRuntimeData.PlayerGolds();
        PlayerLevelData.CurEarnGolds = dishes;
        PlayerLevelData.CurComboGolds = combos;
        PlayerLevelData.CurTip = tips;
        Game.WaitFor("GameWinPanel", timeout: 60);
        return before;
    }
}
