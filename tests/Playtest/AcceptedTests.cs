/*
 * Checks how frames are put into words and compared with accepted ones. FrameDescriber words a
 * frame, Plays.Common keeps what several plays share, AcceptedPictures names what differs from
 * that, and DescriptionFolder writes and reads the result. Picture builds descriptions from short
 * "name: look" strings, and Line and Tell turn looks back into such text, so that the tests
 * compare plain strings.
 */
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Accepted;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Gallery;

namespace Harborbite.Tests.Playtest;

public sealed class AcceptedTests : IDisposable
{
    private const string Screen = """
        <Canvas name="Podium">
          <Image name="First" at="0 100" size="100"><Label name="Score" size="100 40" Text="12 in 0:31"/></Image>
          <Image name="Second" at="-200 0" size="100" Color="#FF0000"/>
          <Image name="Third" at="200 0" size="100" Grey="1" Alpha="0.5">
            <Label name="Score" size="100 40" Text="7" Color="#E84030"/>
          </Image>
        </Canvas>
        """;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("harborbite-test-");

    public void Dispose() => TempFolder.Delete(folder.FullName);

    [Fact]
    public void A_frame_is_told_by_what_is_seen_where_in_which_colour_without_the_passing_time()
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => Template.Parse(Screen).Instantiate() });
        game.Frames();

        Looks podium = FrameDescriber.Describe().Single().Value;

        // The time 0:31 becomes # while the score 12 stays, and #E84030 is shortened to #E43. The
        // label in Third isn't called grey or pale, though its parent is.
        Assert.Equal(
            [
                "First: plain at 0 100", "First/Score: \"12 in #\"", "Second: plain #F00 at -200 0",
                "Third: plain grey pale 0.5 at 200 0", "Third/Score: \"7\" #E43",
            ],
            podium.Select(Line));
    }

    [Fact]
    public void What_chance_decides_is_no_difference_and_all_else_is_one_with_its_place()
    {
        // The plays agree on the cup in full, on the boat's look but not on its place, and only on
        // there being some guest. Only what they agree on can be missed later.
        Description[] plays =
        [
            Picture("Cup: cup-3 at 0 20", "Boat: boat at 20 0", "Guest: anna", "Guest/Hat: cap"),
            Picture("Cup: cup-3 at 0 20", "Boat: boat at 60 0", "Guest: bob"),
        ];
        List<Description> accepted = Plays.Common(plays);

        // The boat at a third place, an unknown guest and a bag seen in neither play are all put
        // down to chance.
        Assert.Empty(Differences(accepted, Picture("Cup: cup-3 at 0 20", "Boat: boat at 80 0", "Guest: carl", "Guest/Bag: bag")));
        // The boat is told as "somewhere" because the plays gave it no fixed place. Lemon/Leaf
        // isn't told apart, as it lies below Lemon, which is new itself.
        Assert.Equal(
            [
                "race: Podium Boat is gone: boat somewhere",
                "race: Podium Cup was cup-3 at 0 20, and is cup-4 at 0 20",
                "race: Podium Lemon is new: lemon",
            ],
            Differences(accepted, Picture("Cup: cup-4 at 0 20", "Lemon: lemon", "Lemon/Leaf: leaf", "Guest: anna")));
    }

    [Fact]
    public void Of_a_crowd_that_has_swapped_its_colours_the_members_are_told()
    {
        const string Same = "fig | kiwi | lemon | lime | pear";
        var difference = new Difference("Stages", $"apple grey | {Same} | plum", $"apple | {Same} | plum grey");

        // The five members that are alike on both sides are dropped, and only apple and plum,
        // which changed, are left.
        Assert.Equal("Stages was apple grey | plum, and is apple | plum grey", $"{difference}");
    }

    [Fact]
    public void English_is_astray_in_a_German_game_unless_German_says_the_same()
    {
        using var game = new GameDriver(new DriverOptions { SystemLanguage = "de" });
        game.WaitForTitle();

        // The button's own German text passes, and so do Hawaii and Sunny Muffin. The gift text is
        // found although it has a number filled in.
        Assert.Equal(
            ["Play", "Your next gift comes in 3 h"],
            UntranslatedTexts.FindIn([game.Text(GameDriver.PlayButton), "Play", "Hawaii", "Your next gift comes in 3 h", "Sunny Muffin"]));
    }

    [Fact]
    public void A_state_reads_back_as_it_was_written()
    {
        // Covers the awkward cases: a look of the canvas itself, a parent left to chance with a
        // known child, a text that contains the separator, and several pictures of one stop beside
        // another stop.
        Description[] pictures =
        [
            Picture(".: plain", "Row: by chance", "Sign: sign", "Sign/Text: \"Open: 9\""),
            Picture("Row/A: a", "Sign/Text: \"Open: 9\"") with { Name = "race-later" },
            Picture("Row: by chance", "Sign: sign at 20 0", "Sign/Left: l", "Sign/Right: r") with { Name = "race-end" },
            Picture("Sign/Left: by chance", "Sign/Right: r") with { Name = "race-over" },
            Picture(".: plain", "Row: by chance", "Sign: sign") with { Name = "other", Stop = "other" },
        ];
        var state = new DescriptionFolder(folder.FullName);

        state.Write(pictures);

        // Both sides are sorted, so the order in which the pictures are read back doesn't matter.
        Assert.Equal(pictures.Select(Tell).Order(), state.Read().Select(Tell).Order());
    }

    private static string Line(KeyValuePair<string, string> look) => $"{look.Key}: {look.Value}";

    private static string Tell(Description picture) =>
        $"{picture.Name}, {picture.Stop}: {string.Join("; ", picture.Parts["Podium"].Select(Line))}";

    /// <summary>
    /// Splits at the first ": " only, so the text "Open: 9" stays whole. The name "." is trimmed to
    /// an empty one, which stands for the Podium canvas itself.
    /// </summary>
    private static Description Picture(params string[] looks) => new("race", "race", new()
    {
        ["Podium"] = new Looks(
            looks.Select(look => look.Split(": ", 2)).Select(words => KeyValuePair.Create(words[0].TrimStart('.'), words[1]))),
    });

    private static IEnumerable<string> Differences(List<Description> accepted, Description present) =>
        new AcceptedPictures(accepted).FindDifferences([present], _ => true).Select(found => $"{found.Picture}: {found.Difference}");
}
