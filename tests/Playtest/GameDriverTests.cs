/*
 * Tests the driver that plays the game for other tests, and the tools built on it: gallery, film,
 * monkey and command line. xUnit makes a new instance for each test, so each begins with its own
 * driver and a fresh copy of the small Screen, and Dispose closes it. Most tests spoil that screen
 * or the input on purpose and then look at what the driver reports.
 */
using System.Text.RegularExpressions;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Filming;
using Harborbite.Playtest.Gallery;
using Harborbite.Playtest.Monkey;
using Harborbite.Playtest.Monkey.Invariants;
using Harborbite.Playtest.Seeing;
using SkiaSharp;

namespace Harborbite.Tests.Playtest;

public sealed class GameDriverTests : IDisposable
{
    /// <summary>
    /// Cover comes later and stands at the same place, but is only half as wide as Ok, so part of
    /// the button stays free. The caption can't shrink to its 40 by 20 box, which gives the gallery
    /// its overflowing text.
    /// </summary>
    private const string Screen = """
        <Canvas>
          <Button name="Ok" at="300 0" size="200 100"><Label name="Caption" size="40 20" BestFit="false" Text="Much too long"/></Button>
          <Image name="Cover" at="300 0" size="100 200" CatchesTaps="true"/>
        </Canvas>
        """;

    private readonly GameDriver game = new(new DriverOptions { Seed = 42, Begin = () => Template.Parse(Screen).Instantiate() });

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_tap_finds_the_uncovered_part_of_a_button_and_gets_no_answer_from_a_covered_or_locked_one()
    {
        int clicks = 0;
        game.Find<Button>("Ok").Clicked.Add(() => clicks++);
        // Asks before it taps, so the answer belongs to the state that the tap meets. Tapping a
        // button that can't be reached doesn't throw; it only brings no click.
        bool TryTap()
        {
            bool canTap = game.CanTap("Ok");
            game.Tap("Ok");
            return canTap;
        }

        Assert.True(TryTap());
        Assert.Equal(1, clicks);
        Input.IsLocked = true;
        Assert.False(TryTap());
        Assert.Equal(1, clicks);
        Input.IsLocked = false;
        // Now Cover is larger than Ok in both directions and leaves no free part.
        game.Find("Cover").Size = new Vector2(400);
        Assert.False(TryTap());
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void An_error_fails_the_run_with_seed_taps_tree_and_picture_and_so_does_a_missing_asset()
    {
        game.Find<Button>("Ok").Clicked.Add(() => throw new InvalidOperationException("Burnt"));

        string report = Assert.Throws<PlayFailure>(() => game.Tap("Ok")).Message;

        // With (?s) the dot also matches line breaks, so the parts must come in this order
        // anywhere in the report.
        Assert.Matches("(?s)Burnt.*Seed: 42.*tap .*Ok.*Caption \\(\"Much too long\"\\)", report);
        Assert.True(File.Exists(Regex.Match(report, "Picture: (.*)").Groups[1].Value));
        Assets.Load<Sprite>("no/such");
        // Loading a missing asset doesn't throw by itself; the failure comes with the next frames.
        Assert.Contains("no/such", Assert.Throws<PlayFailure>(() => game.Frames()).Reason);
    }

    [Fact]
    public void Time_away_has_passed_when_the_game_hears_that_it_is_back()
    {
        DateTime left = Time.UtcNow;
        double secondsOn = Time.Unscaled;
        // Starts at the time of leaving, so the test fails if the event never comes.
        DateTime heardAt = left;
        double fixedClock = 0.0;
        game.App.PauseChanged += _ =>
        {
            heardAt = Time.UtcNow;
            fixedClock = Time.FixedUnscaled - secondsOn;
        };

        game.Minimise(TimeSpan.FromHours(1));
        // Exact, because the whole hour must have passed before the first listener is told. The
        // unscaled time below is read after the return and may be up to a second ahead.
        Assert.Equal(left.AddHours(1), heardAt);
        Assert.Equal(3600, fixedClock);
        Assert.InRange(Time.Unscaled - secondsOn, 3600, 3601);

        game.Restart(TimeSpan.FromHours(2));
        // One hour minimised and two hours closed add up to three.
        Assert.Equal(left.AddHours(3), Time.UtcNow, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void The_gallery_finds_overflowing_and_missing_texts()
    {
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        LanguageManager.Instance.ChangeLanguageDic();
        // Asks for a text that the table lacks, which the album has to report although it is
        // nowhere on the screen.
        LanguageManager.Instance.GetText(987654);
        var album = new Album(game, game.DataFolder, "stop", new Lookout());

        album.Take();

        Assert.Collection(album.Flaws, flaw => Assert.Contains("overflows", flaw), flaw => Assert.Contains("987654", flaw));
    }

    [Fact]
    public void A_film_ends_the_play_with_its_last_picture()
    {
        using var film = new Film(game, start: 0.5, step: 0.25, length: 3, () => SKRectI.Create(100, 100, 80, 40));

        film.Watch(() => game.Seconds(60));

        // Three pictures from 0.5 on, 0.25 apart, fall at 0.5, 0.75 and 1.0 seconds, so the play
        // stops after 1 second and not after 60.
        Assert.Equal(1, game.SecondsPlayed, tolerance: GameDriver.FrameSeconds);
        Assert.All(film.Save(Path.Combine(game.DataFolder, "film.png"), columns: 2, zero: 0), sheet => Assert.True(File.Exists(sheet)));
    }

    [Fact]
    public void The_monkey_finds_input_that_stays_locked()
    {
        // Nothing unlocks the input again, so one click by the monkey is enough to break the rule.
        game.Find<Button>("Ok").Clicked.Add(() => Input.IsLocked = true);

        PlayFailure failure = Assert.Throws<PlayFailure>(() => new MonkeyPlayer(game, [new InputComesBack()]).Play(seconds: 60));

        Assert.Contains("locked", failure.Reason);
    }

    [Theory]
    [InlineData("dance", "Usage")]
    [InlineData("monkey", "--minutes is missing")]
    [InlineData("monkey --minutes 1 --sed 3", "no option --sed")]
    [InlineData("gallery pictures --language jp", "There are: zh-CN, en")]
    [InlineData("gallery pictures --against nowhere", "older gallery")]
    [InlineData("bench --only nothing", "There are: ")]
    public void A_misused_command_says_why_and_does_not_pass(string commandLine, string expected)
    {
        using var output = new StringWriter();

        // Misuse has its own exit code, 2, and the reason goes to the given writer. The line is
        // split at each space, so no argument here can contain one.
        Assert.Equal(2, CommandLine.Run(commandLine.Split(' '), output));
        Assert.Contains(expected, output.ToString());
    }

    [Fact]
    public void A_city_or_a_restaurant_without_levels_is_refused_before_anything_is_played()
    {
        var levels = Places.Read(() => CDManager.Table<LevelInfoTable>().Rows);
        // Finds the lowest number from 1 up that no level uses: with places 1, 2 and 3 taken it is
        // 4. The test thus holds when places are added, as long as there are fewer of them than
        // levels.
        int FirstWithout(Func<LevelInfo, int> place) => Enumerable.Range(1, levels.Count).Except(levels.Select(place)).First();

        A_misused_command_says_why_and_does_not_pass($"journey --city {FirstWithout(level => level.cityId)} --keys 1", "and levels");
        A_misused_command_says_why_and_does_not_pass($"cook --restaurant {FirstWithout(level => level.region)} --cook good", "and levels");
    }
}
